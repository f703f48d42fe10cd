import { useRef, useState } from 'react';
import { View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { ListItemInput, ListItemSelect, Textarea, Uncontrolled, type FieldHandle } from '#/components/fields';
import { TitleValueDescription } from '#/components/page-heads';
import { DirectionRoot } from '#/device/direction';

import { GalleryPage } from './frame';

const countries = Array.from({ length: 250 }, (_, index) => ({
  id: String(index),
  label: `Country ${index}`,
}));

export default function GalleryFields() {
  const [text, setText] = useState('');
  const [email, setEmail] = useState('anna');
  const [long, setLong] = useState('');
  const [notes, setNotes] = useState('');
  const [country, setCountry] = useState<string>();
  const [saved, setSaved] = useState('Stored');
  const [isClosed, setIsClosed] = useState(false);
  const textRef = useRef<FieldHandle>(null);
  if (isClosed) return null;
  return (
    <DirectionRoot>
      <GalleryPage>
        <TitleValueDescription value="1,250 ☆" description="Credits" />
        <ListItemInput
          ref={textRef}
          label="First name"
          isRequired
          placeholder="Anna"
          iconLeftNameAndroid="person-outline"
          value={text}
          onChange={setText}
        />
        <ListItemInput
          label="Email"
          type="email"
          isPaddingLeftAndroid
          value={email}
          onChange={setEmail}
          isValid={email.includes('@')}
          textErrorAndroid="Type a valid email."
          textHelperAndroid="We never share it."
        />
        <ListItemInput label="Disabled" isDisabled value="" textHelperAndroid="Ask your manager." />
        <ListItemInput label="Disabled, filled" isDisabled value="Filled" />
        <ListItemInput placeholder="Without a label" value="" />
        <ListItemInput label="Sichtbarkeit der E-Mail-Adresse" isPaddingLeftAndroid value="Alle Mitglieder" />
        <ListItemInput
          label="A label that is too long for its line, whether it rests or stands on it"
          isValid={false}
          value={long}
          onChange={setLong}
        />
        <ListItemInput label="Password" type="password" value="secret" />
        <Uncontrolled
          Component={ListItemInput}
          label="Saved when left"
          value={saved}
          onBlur={(value) => {
            console.info('saved', value);
            setSaved(value ?? '');
          }}
        />
        <ListItemSelect
          label="Country"
          items={countries}
          selected={country}
          onChange={setCountry}
          iconLeftNameAndroid="public"
        />
        <ListItemSelect
          label="Type"
          items={countries.slice(0, 4)}
          selected="1"
          textHelperAndroid="Four to choose from."
        />
        <ListItemSelect label="Loading" items={countries} selected="1" isLoading isDisabled />
        <Textarea
          label="Notes"
          numberOfLines={3}
          value={notes}
          onChange={setNotes}
          iconLeftNameAndroid="notes"
        />
        <View style={{ padding: 16 }}>
          <ButtonRound
            label="Focus the first name"
            typeAndroid="outlined"
            onPress={() => textRef.current?.focus()}
          />
          <ButtonRound
            label="Close the form soon"
            typeAndroid="text"
            onPress={() => setTimeout(setIsClosed, 1500, true)}
          />
        </View>
      </GalleryPage>
    </DirectionRoot>
  );
}
