import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { TextWrapper } from '#/components/layout';
import { ModalBodySections } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { TextRich } from '#/components/rich-text/text-rich';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationInformationPolicyDetails: { policyDetails: string };
  }
}

export function ModalOrganizationInformationPolicyDetails() {
  const intl = useIntl();
  const { policyDetails } = useRoute<ModalParams['ModalOrganizationInformationPolicyDetails']>().params;
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'lB/z5d', defaultMessage: 'Refund policy' })}
      />
      <ModalBodySections>
        <TextWrapper>
          <TextWithOverflow>
            <TextRich Text={TextUniversalSubhead}>{policyDetails}</TextRich>
          </TextWithOverflow>
        </TextWrapper>
      </ModalBodySections>
    </>
  );
}
