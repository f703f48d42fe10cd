import { useState } from 'react';

import { Badge } from '#/components/badges';
import { DateDialogAnchor, TimeDialogAnchor } from '#/components/date-dialog';
import { useIntl } from '#/components/intl';
import {
  ChipAndroid,
  ListItemDatePicker,
  ListItemLabelValue,
  ListItemRadio,
  ListItemStepper,
  ListItemSwitch,
  ProductOptionSelect,
  StepperWithValue,
} from '#/components/list-items';
import { PickerSegmented } from '#/components/segmented-buttons';
import { fixedColors, useThemeNative } from '#/components/theme';
import { DirectionRoot } from '#/device/direction';

import { Case, GalleryPage } from './frame';

const segments = [
  { title: 'Money', value: 'money' },
  { title: 'Credits', value: 'credits' },
  { title: 'Day passes', value: 'dayPasses' },
];
const longSegments = [
  { title: 'Деньги', value: 'money' },
  { title: 'Баллы', value: 'credits' },
  { title: 'Дневные пропуска', value: 'dayPasses' },
];
const options = [
  {
    title: 'Small',
    price: '€ 1,200.00',
    description: 'For one person, with a long explanation that runs on over two lines or more.',
  },
  { title: 'Sold out', stock: { enabled: true, quantity: 0 } },
  { title: 'Two left', price: '€ 1,200.00', stock: { enabled: true, quantity: 2 } },
  { title: 'Disabled', price: '€ 1,200.00', isDisabled: true, stock: { enabled: true, quantity: 3 } },
];

export default function GalleryListItems() {
  const theme = useThemeNative();
  const { locale } = useIntl();
  const [isOn, setIsOn] = useState(true);
  const [count, setCount] = useState(1);
  const [segment, setSegment] = useState('money');
  const [option, setOption] = useState(0);
  const [time, setTime] = useState({ hours: 13, minutes: 45 });
  const [date, setDate] = useState({ year: 2026, month: 11, day: 31 });
  return (
    <DirectionRoot>
      <GalleryPage>
        <Case label="ListItemSwitch: on, off, disabled">
          <ListItemSwitch label="Renewal" iconLeftNameAndroid="repeat" isChecked={isOn} onChange={setIsOn} />
          <ListItemSwitch
            label="Off"
            isPaddingLeftAndroid
            isChecked={!isOn}
            onChange={() => setIsOn(!isOn)}
          />
          <ListItemSwitch label="Disabled" isPaddingLeftAndroid isChecked isDisabled />
        </Case>
        <Case label="ListItemLabelValue: 64 or more">
          <ListItemLabelValue label="Credits" value={0} iconLeftNameAndroid="grade" />
          <ListItemLabelValue label="Overdue" value="€ 120.00" valueIsRed isPaddingLeftAndroid />
          <ListItemLabelValue label="Label alone, loading" isPaddingLeftAndroid isLoading />
        </Case>
        <Case label="ListItemDatePicker, ListItemStepper from 1 to 3">
          <ListItemDatePicker
            label="Date"
            iconLeftNameAndroid="event"
            date={date}
            minimumDate={{ year: 2026, month: 11, day: 20 }}
            onChange={setDate}
          />
          <ListItemStepper
            label="Seats"
            isPaddingLeftAndroid
            value={count}
            valueMin={1}
            valueMax={3}
            onValueChange={setCount}
          />
        </Case>
        <Case label="DateDialogAnchor, TimeDialogAnchor: the dialogs by themselves" row>
          <DateDialogAnchor date={date} onChange={setDate}>
            {(open) => <ChipAndroid label="Day" iconNameAndroid="calendar-month" onPress={open} />}
          </DateDialogAnchor>
          <TimeDialogAnchor time={time} isHour12={locale === 'en'} minuteInterval={30} onChange={setTime}>
            {(open) => <ChipAndroid label={`${time.hours}:${time.minutes}`} onPress={open} />}
          </TimeDialogAnchor>
        </Case>
        <Case label="ChipAndroid: 32 high; StepperWithValue" row>
          <ChipAndroid label="Chip" />
          <ChipAndroid label="Checked" isChecked />
          <ChipAndroid label="Icon" iconNameAndroid="calendar-month" isChecked />
          <ChipAndroid label="Disabled" iconNameAndroid="event" isDisabled />
          <StepperWithValue label="seats" value={count} valueMin={1} onValueChange={setCount} />
        </Case>
        <Case label="PickerSegmented" row>
          <PickerSegmented items={segments} selected={segment} onChange={setSegment} />
          <PickerSegmented items={longSegments} selected={segment} onChange={setSegment} />
        </Case>
        <Case label="ListItemRadio">
          {segments.map(({ title, value }) => (
            <ListItemRadio
              key={value}
              label={title}
              description="In the next invoice"
              value={value === 'money' ? '€ 12' : undefined}
              isChecked={value === segment}
              onPress={() => setSegment(value)}
            />
          ))}
        </Case>
        <Case label="ProductOptionSelect: 64 with a description, 44">
          {options.map((item, index) => (
            <ProductOptionSelect
              key={item.title}
              {...item}
              isChecked={index === option}
              onPress={() => setOption(index)}
            />
          ))}
        </Case>
        <Case label="Badge" row>
          <Badge
            label="Paid"
            styleColor={fixedColors.success}
            styleBackgroundColor={fixedColors.successTint}
          />
          <Badge label="Closed" styleColor={theme.onSurface38} styleBackgroundColor={theme.onSurface12} />
        </Case>
      </GalleryPage>
    </DirectionRoot>
  );
}
