import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ThemeSwitch } from '../buttons/ThemeSwitch';
import { QuantityPill } from '../fields/QuantityPill';
import { QuantityShortcuts } from '../fields/QuantityShortcuts';
import { SimpleSearchInput } from '../fields/SimpleSearchInput';
import { ThemeTextInput } from '../fields/ThemeTextInput';
import { ThemeTextInputNew } from '../fields/ThemeTextInputNew';
import type { GallerySection } from './gallerySection';

const nothing = () => {};

type Field = { value: string; onChangeText: (text: string) => void };

/** Keeps the text of a controlled field. */
function Held({ start = '', children }: { start?: string; children: (field: Field) => ReactNode }) {
  const [value, onChangeText] = useState(start);
  return children({ value, onChangeText });
}

function Switched() {
  const [isOn, setOn] = useState(true);
  return <ThemeSwitch name="Expiry reminders" onValueChange={setOn} value={isOn} />;
}

function Search({ start = '' }) {
  const [value, setValue] = useState(start);
  return (
    <SimpleSearchInput
      onChangeText={setValue}
      onResetSearch={() => setValue('')}
      placeholder="Search your pantry"
      value={value}
    />
  );
}

function Quantity() {
  const [quantity, setQuantity] = useState(1);
  return (
    <View style={styles.quantity}>
      <Text style={styles.text}>{quantity} packages</Text>
      <QuantityShortcuts enabled onChangeQuantity={setQuantity} quantity={quantity} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  text: { ...TEXTS.text, padding: 8 },
  quantity: { height: 110, overflow: 'hidden' },
});

export const fields: GallerySection[] = [
  {
    title: 'Fields',
    pieces: [
      { name: 'SimpleSearchInput', piece: <Search /> },
      { name: 'with a text', piece: <Search start="Oat milk" /> },
      {
        name: 'ThemeTextInputNew',
        piece: (
          <Held>
            {field => <ThemeTextInputNew {...field} name="ZIP code" placeholder="94103" />}
          </Held>
        ),
      },
      {
        name: 'valid',
        piece: (
          <Held start="94103">
            {field => <ThemeTextInputNew {...field} isValid name="ZIP code" />}
          </Held>
        ),
      },
      {
        name: 'secret, with an icon',
        piece: (
          <Held start="carrots">
            {field => (
              <ThemeTextInputNew
                {...field}
                LeftIcon={<FontAwesome color={TEXT_SOFT} name="lock" size={18} />}
                name="Password"
                secureTextEntry
              />
            )}
          </Held>
        ),
      },
      {
        name: 'ThemeTextInput',
        piece: <Held>{field => <ThemeTextInput {...field} limit={55} name="PLAN TITLE" />}</Held>,
      },
      {
        name: 'with a mistake',
        piece: (
          <Held start="anna@">
            {field => (
              <ThemeTextInput
                {...field}
                error
                errorMessage="ENTER A VALID E-MAIL ADDRESS"
                errorUnderline
                name="E-MAIL"
              />
            )}
          </Held>
        ),
      },
      {
        name: 'marked by a badge, to clear',
        piece: (
          <Held start="GARDEN25">
            {field => (
              <ThemeTextInput
                {...field}
                clearButton
                error
                name="INVITE CODE"
                onClearInput={() => field.onChangeText('')}
              />
            )}
          </Held>
        ),
      },
      {
        name: 'secret, marked by its text',
        piece: (
          <Held start="carrots">
            {field => (
              <ThemeTextInput {...field} error errorHighlight name="PASSWORD" secureTextEntry />
            )}
          </Held>
        ),
      },
      {
        name: 'as a button: empty, filled',
        piece: (
          <>
            <ThemeTextInput button name="SIZE" placeholder="Choose a size" />
            <ThemeTextInput button name="COOK TIME" value="45 minutes" />
          </>
        ),
      },
      { name: 'QuantityShortcuts', piece: <Quantity /> },
      {
        name: 'QuantityPill: several, the last one',
        piece: (
          <View style={styles.row}>
            <QuantityPill onDecrease={nothing} onIncrease={nothing} onRemove={nothing}>
              {3}
            </QuantityPill>
            <QuantityPill onIncrease={nothing} onRemove={nothing}>
              {1}
            </QuantityPill>
          </View>
        ),
      },
      { name: 'ThemeSwitch', piece: <Switched /> },
    ],
  },
];
