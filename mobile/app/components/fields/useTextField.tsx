import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type StyleProp,
  Text,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
  TouchableOpacity,
} from 'react-native';
import { useSheet } from '../../core/sheets';

/** What other components can do with a text field through its `ref`. */
export type TextField = { focusInput: () => void; blurInput: () => void };

const NUMBER_PAD = /pad|numeric/;

/** An iPhone's number pads have no return key. With this, there is a "Done" button above them. */
export const returnKeyFor = ({ keyboardType, inputMode }: TextInputProps) =>
  NUMBER_PAD.test(`${keyboardType} ${inputMode}`) ? 'done' : undefined;

type Options = {
  ref?: Ref<TextField>;
  secureTextEntry?: boolean;
  onChangeText?: (text: string) => void;
  toggleStyle: StyleProp<TextStyle>;
};

/**
 * What the kit's text fields have in common: the functions of their `ref`, the button that shows a
 * hidden text, and that the sheet with a typed text stays open.
 */
export function useTextField({ ref, secureTextEntry, onChangeText, toggleStyle }: Options) {
  const { keepOpen } = useSheet();
  const input = useRef<TextInputInstance>(null);
  const [isRevealed, setRevealed] = useState(false);
  const focusInput = () => input.current?.focus();
  useImperativeHandle(ref, () => ({ focusInput, blurInput: () => input.current?.blur() }));
  return {
    focusInput,
    /** For the `TextInput`. */
    inputProps: {
      ref: input,
      secureTextEntry: secureTextEntry && !isRevealed,
      onChangeText: (text: string) => {
        keepOpen();
        onChangeText?.(text);
      },
    },
    toggle: secureTextEntry && (
      <TouchableOpacity
        accessibilityRole="button"
        hitSlop={17}
        onPress={() => setRevealed(!isRevealed)}
      >
        <Text style={toggleStyle}>{isRevealed ? 'HIDE' : 'SHOW'}</Text>
      </TouchableOpacity>
    ),
  };
}
