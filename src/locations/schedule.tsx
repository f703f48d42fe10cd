import { StyleSheet, View } from 'react-native';

import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { ModalBodySections } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { TextUniversalSubhead } from '#/components/texts';
import { capitalizeFirstLetter } from '#/rules/date-texts';
import type { Organization } from '#/rules/records/locations';
import type { SchedulePart } from '#/rules/records/schedules';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { getClosedDaysText, getWeekHours } from './opening-hours';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationSchedule: { organization: Organization };
  }
}

export function ModalOrganizationSchedule() {
  const intl = useIntl();
  const { organization } = useRoute<ModalParams['ModalOrganizationSchedule']>().params;
  const hasPublicHours = organization.schedule?.public?.enabled;
  useTrackMixpanelPageViewedEvent({ page: 'Schedule Details' });
  return (
    <>
      <HeaderForClosableModals titleText={intl.formatMessage({ id: 'hGQqkW', defaultMessage: 'Schedule' })} />
      <ModalBodySections>
        <SectionHours
          header={
            hasPublicHours ? intl.formatMessage({ id: '+a+2ug', defaultMessage: 'Members' }) : undefined
          }
          part={organization.schedule?.default}
        />
        {hasPublicHours ? (
          <SectionHours
            header={intl.formatMessage({ id: 'uhu5aG', defaultMessage: 'Public' })}
            part={organization.schedule?.public}
          />
        ) : null}
      </ModalBodySections>
    </>
  );
}

function SectionHours({ header, part }: { header?: string; part?: SchedulePart }) {
  const intl = useIntl();
  const days = getClosedDaysText({ closedDays: part?.closedDays, intl });
  return (
    <SectionGroup
      contentIsPadding
      isPaddingLeftAndroid={false}
      header={header}
      footer={
        days ? intl.formatMessage({ id: 'Sh7AgO', defaultMessage: 'Closed on {days}.' }, { days }) : undefined
      }
    >
      {getWeekHours({ intl, part }).map((day) => (
        <ScheduleItem key={day.label} {...day} />
      ))}
    </SectionGroup>
  );
}

function ScheduleItem({ label, value }: { label: string; value: string }) {
  return (
    <TextWrapper>
      <View style={styles.day}>
        <TextUniversalSubhead style={styles.weekday}>{capitalizeFirstLetter(label)}</TextUniversalSubhead>
        <TextUniversalSubhead>{value}</TextUniversalSubhead>
      </View>
    </TextWrapper>
  );
}

const styles = StyleSheet.create({
  day: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  weekday: { flexShrink: 1 },
});
