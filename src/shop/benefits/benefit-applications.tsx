import { useState } from 'react';

import { PageBodyPurchased } from '#/checkout/public';
import { Textarea } from '#/components/fields';
import { useForm } from '#/components/form';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { ModalBodySections, ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { ButtonProfile } from '#/components/profile-links';
import { TextUniversalSubhead } from '#/components/texts';
import { playSuccessHaptic } from '#/device/haptics';
import { getDateTimeConfig } from '#/rules/date-texts';
import { isStringTrimmedEmpty } from '#/rules/names';
import type { Benefit, BenefitApplication } from '#/rules/records/benefits';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useApplications } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationBenefitApply: { benefit: Benefit; organizationId: string };
    ModalOrganizationBenefitApplication: { application: BenefitApplication };
  }
}

export const ModalOrganizationBenefitApply = withMiddlewareLoginRequired(BenefitApply);
export const ModalOrganizationBenefitApplication = withMiddlewareLoginRequired(ApplicationDetails);

function BenefitApply() {
  const intl = useIntl();
  const { benefit } = useRoute<ModalParams['ModalOrganizationBenefitApply']>().params;
  const { apply } = useApplications(benefit.id);
  const [isSent, setIsSent] = useState(false);
  const { change, isSending, submit, values } = useForm({
    start: { comment: '' },
    failureText: 'The application was not sent:',
    refusals: {
      EXCEPTION_BENEFIT_ALREADY_APPLIED: {
        id: 'suite-alerts-errors-benefit-already-applied',
        defaultMessage: "You can't apply more than once.",
      },
    },
    async send({ comment }) {
      await apply(comment);
      setIsSent(true);
      playSuccessHaptic();
    },
  });
  useTrackMixpanelPageViewedEvent({ page: 'Benefit Apply' });

  const label = intl.formatMessage({
    id: 'suite-modal-organization-benefit-apply-note',
    defaultMessage: 'Comment',
  });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'HOulGI', defaultMessage: 'New application' })}
      />
      {isSent ? (
        <ApplicationSent isMailed={benefit.application?.confirmationEmail?.enabled === true} />
      ) : (
        <ModalBodyWithButton
          label={intl.formatMessage({ id: 'wSZR47', defaultMessage: 'Submit' })}
          isLoading={isSending}
          onPress={submit}
        >
          <SectionGroup headerIsLarge header={benefit.title}>
            <Textarea
              isPaddingLeftAndroid
              label={label}
              placeholder={label}
              textHelperAndroid={intl.formatMessage({
                id: 'suite-modal-organization-benefit-apply-description',
                defaultMessage:
                  'Provide additional information for the benefit application, or ask any questions.',
              })}
              value={values.comment}
              onChange={(comment) => change({ comment })}
            />
          </SectionGroup>
        </ModalBodyWithButton>
      )}
    </>
  );
}

function ApplicationSent({ isMailed }: { isMailed: boolean }) {
  const intl = useIntl();
  return (
    <PageBodyPurchased
      text={[
        intl.formatMessage({
          id: 'vzLgam',
          defaultMessage: 'The benefit application is successfully submitted.',
        }),
        isMailed &&
          intl.formatMessage({ id: 'VttPkv', defaultMessage: 'The confirmation email is on its way.' }),
      ]
        .filter(Boolean)
        .join(' ')}
    />
  );
}

function ApplicationDetails() {
  const intl = useIntl();
  const { application } = useRoute<ModalParams['ModalOrganizationBenefitApplication']>().params;
  const { benefit, comment, createDate, number, user } = application;
  useTrackMixpanelPageViewedEvent({ page: 'Benefit Application' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'DCySOZ', defaultMessage: 'Benefit application' })}
      />
      <ModalBodySections>
        <SectionGroup headerIsLarge header={`#${number} ${benefit?.title ?? ''}`} />
        {isStringTrimmedEmpty(comment) ? null : (
          <SectionGroup>
            <TextWrapper isPaddingLeftAndroid>
              <TextUniversalSubhead>{comment}</TextUniversalSubhead>
            </TextWrapper>
          </SectionGroup>
        )}
        {user ? (
          <SectionGroup header={intl.formatMessage({ id: 'EM2gbi', defaultMessage: 'Applicant' })}>
            <ButtonProfile user={user} />
          </SectionGroup>
        ) : null}
        <SectionGroup
          footer={intl.formatMessage(
            { id: 'YZEYW0', defaultMessage: 'This benefit application was made on {date}.' },
            { date: intl.formatDate(createDate, getDateTimeConfig()) },
          )}
        />
      </ModalBodySections>
    </>
  );
}
