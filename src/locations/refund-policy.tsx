import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { TextWrapper, withSafeAreaProviders } from '#/components/layout';
import { ModalBodySections } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { TextRich } from '#/components/rich-text/text-rich';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';

export const ModalOrganizationInformationPolicyDetails = withSafeAreaProviders(RefundPolicy);

function RefundPolicy() {
  const intl = useIntl();
  const { policyDetails } = useRoute<{ policyDetails: string }>().params;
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
