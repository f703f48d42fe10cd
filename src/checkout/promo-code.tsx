import { ListItemInput } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';

import { getCouponDiscount } from './coupons';
import type { Quote } from './quote';

export function SectionGroupPromoCode({ quote: { answer, promocode } }: { quote: Quote }) {
  const intl = useIntl();
  const label = intl.formatMessage({ id: '/J2mVO', defaultMessage: 'Promo code' });
  return (
    <SectionGroup>
      <ListItemInput
        isPaddingLeftAndroid
        label={label}
        placeholder={label}
        value={promocode.text}
        isValid={!promocode.isRefused}
        textErrorAndroid={intl.formatMessage(
          { id: 'nC3Yes', defaultMessage: '{label} is not valid.' },
          { label },
        )}
        textHelperAndroid={answer?.coupon ? getCouponDiscount({ coupon: answer.coupon, intl }) : undefined}
        onChange={promocode.change}
        onBlur={promocode.apply}
      />
    </SectionGroup>
  );
}
