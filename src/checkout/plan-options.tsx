import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIntl } from '#/components/intl';
import { ProductOptionSelect } from '#/components/list-items';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { renderMarkdownToString } from '#/components/rich-text/markdown';
import type { AppIntl } from '#/rules/intl';
import { formatPricePerPlanPeriod, getPlanAmenities } from '#/rules/periods';
import { getPlanCommitment } from '#/rules/plans';
import { formatMoney } from '#/rules/prices';
import type { Organization } from '#/rules/records/locations';
import type { Plan } from '#/rules/records/plans';
import { getPlanTitle } from '#/rules/subscriptions';

type Location = Pick<Organization, 'creditsEnabled' | 'currencyCode' | 'dayPassesEnabled'>;

export function PlanOptions({
  plans,
  selected,
  organization,
  onSelect,
}: {
  plans: Plan[];
  selected: Plan | undefined;
  organization: Location;
  onSelect: (plan: Plan) => void;
}) {
  const intl = useIntl();
  return (
    <View style={styles.options}>
      {plans.map((plan) => (
        <ProductOptionSelect
          key={plan.id}
          title={getPlanTitle(intl, plan.title)}
          price={formatPricePerPlanPeriod({
            intl,
            price: formatMoney(intl, plan.price ?? 0, organization.currencyCode),
            planPeriod: plan.period,
          })}
          description={getPlanDescription({ intl, organization, plan })}
          isChecked={plan.id === selected?.id}
          onPress={() => onSelect(plan)}
        />
      ))}
    </View>
  );
}

export function PageBodyPlans({
  children,
  plans,
  organization,
  onContinue,
}: {
  children?: ReactNode;
  /** At least one. */
  plans: Plan[];
  organization: Location;
  onContinue: (plan: Plan) => void;
}) {
  const intl = useIntl();
  const [planId, setPlanId] = useState<string>();
  const selected = plans.find(({ id }) => id === planId) ?? plans[0]!;
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'acrOoz', defaultMessage: 'Continue' })}
      onPress={() => onContinue(selected)}
    >
      {children}
      <PlanOptions
        plans={plans}
        selected={selected}
        organization={organization}
        onSelect={({ id }) => setPlanId(id)}
      />
    </ModalBodyWithButton>
  );
}

function getPlanDescription({
  intl,
  organization: { creditsEnabled, dayPassesEnabled },
  plan,
}: {
  intl: AppIntl;
  organization: Location;
  plan: Plan;
}): string {
  const { credits, dayPasses, description } = plan;
  const periods = getPlanCommitment(intl, plan);
  return [
    periods &&
      intl.formatMessage({ id: '5ZKnN7', defaultMessage: '{periods} minimum commitment' }, { periods }),
    getPlanAmenities({ credits, creditsEnabled, dayPasses, dayPassesEnabled, intl }),
    renderMarkdownToString({ markdown: description ?? '', separator: '\n' }),
  ]
    .filter(Boolean)
    .join('\n');
}

const styles = StyleSheet.create({ options: { gap: 8 } });
