import { ListItemSelect, Textarea } from '#/components/fields';
import { useForm } from '#/components/form';
import { HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import type { SupportTicketType } from '#/rules/records/support';
import { getTicketTypeTranslated, ticketTypes } from '#/rules/tickets';
import { isStringFilled } from '#/rules/validators';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { usePostTicket } from './queries';
import { NOT_SELECTED_ID } from './ticket-filters';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationSupportTicketCreate: {
      organizationId: string;
      ticketDescription?: string;
      ticketType?: SupportTicketType;
    };
  }
}

export const ModalOrganizationSupportTicketCreate = withMiddlewareLoginRequired(TicketCreate);

function TicketCreate() {
  const intl = useIntl();
  const close = useCloseModal();
  const postTicket = usePostTicket();
  const { organizationId, ticketDescription, ticketType } =
    useRoute<ModalParams['ModalOrganizationSupportTicketCreate']>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Support Ticket Create' });

  const form = useForm({
    start: { text: ticketDescription ?? '', type: ticketType as SupportTicketType | undefined },
    getRules: ({ text, type }) => ({
      VALIDATION_FIELD_TYPE: { test: () => type !== undefined },
      VALIDATION_FIELD_DESCRIPTION: { test: () => isStringFilled(text) },
    }),
    failureText: 'The ticket was not sent:',
    async send({ text, type }) {
      await postTicket({ locationRef: organizationId, text, type: type! });
      close();
    },
  });
  const typeLabel = intl.formatMessage({ id: '+U6ozc', defaultMessage: 'Type' });
  const types = ticketTypes.map((id) => ({ id, label: getTicketTypeTranslated(intl, id) ?? id }));
  const typeField = form.validity.getFieldProps('VALIDATION_FIELD_TYPE', (chosen) =>
    form.change({ type: ticketTypes.find((type) => type === chosen) }),
  );
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'ABDljA', defaultMessage: 'Create ticket' })}
      />
      <ModalBodyWithButton
        label={intl.formatMessage({ id: 'wSZR47', defaultMessage: 'Submit' })}
        isDisabled={!form.validity.isValid}
        isLoading={form.isSending}
        onPress={form.submit}
      >
        {!ticketType && (
          <SectionGroup>
            <ListItemSelect
              isPaddingLeftAndroid
              label={typeLabel}
              items={[
                {
                  id: NOT_SELECTED_ID,
                  label: intl.formatMessage({ id: 'b7wHG1', defaultMessage: 'Not selected' }),
                },
                ...types,
              ]}
              selected={form.values.type ?? NOT_SELECTED_ID}
              isValid={typeField.isValid}
              textErrorAndroid={intl.formatMessage(
                { id: 'zJ/ozx', defaultMessage: 'Select a {value}.' },
                { value: typeLabel },
              )}
              onChange={typeField.onChange}
            />
          </SectionGroup>
        )}
        <SectionGroup>
          <Textarea
            {...form.validity.getFieldProps('VALIDATION_FIELD_DESCRIPTION', (text) => form.change({ text }))}
            isPaddingLeftAndroid
            isRequired
            numberOfLines={10}
            placeholder={intl.formatMessage({ id: 'zsMxWw', defaultMessage: 'How can we help?' })}
            textErrorAndroid={intl.formatMessage({
              id: 'POIv35',
              defaultMessage: 'Please describe how can we help.',
            })}
            value={form.values.text}
          />
        </SectionGroup>
      </ModalBodyWithButton>
    </>
  );
}
