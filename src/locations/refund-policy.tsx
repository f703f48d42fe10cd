import { getModalCloseButton, HeaderForModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SafeAreaView, TextWrapper, withSafeAreaProviders } from '#/components/layout';
import { ModalScrollView } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { TextRich } from '#/components/text-rich';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';

export const ModalOrganizationInformationPolicyDetails = withSafeAreaProviders(RefundPolicy);

function RefundPolicy() {
  const intl = useIntl();
  const close = useCloseModal();
  const { policyDetails } = useRoute<{ policyDetails: string }>().params;
  return (
    <>
      <HeaderForModals
        titleText={intl.formatMessage({ id: 'lB/z5d', defaultMessage: 'Refund policy' })}
        leftButtons={[getModalCloseButton({ intl, onPress: close })]}
      />
      <SafeAreaView edges={['right', 'left']}>
        <ModalScrollView>
          <TextWrapper>
            <TextWithOverflow>
              <TextRich Text={TextUniversalSubhead}>{policyDetails}</TextRich>
            </TextWithOverflow>
          </TextWrapper>
        </ModalScrollView>
      </SafeAreaView>
    </>
  );
}
