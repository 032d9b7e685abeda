import { type ComponentType, createElement } from 'react';
import { LogBox, type TextInputProps } from 'react-native';
import { rememberTitle } from '../keysAndFocus/titles';
import { addPolyfills } from './polyfills';

/** Ignores the system's font size, because the layouts are designed for fixed sizes. */
const withFixedFontSize = <Props extends { accessibilityRole?: string }>(
  Component: ComponentType<Props>,
) =>
  Object.assign(
    (props: Props) =>
      createElement(Component, {
        allowFontScaling: false,
        ...(props.accessibilityRole === 'header' && { ref: rememberTitle }),
        ...props,
      }),
    Component,
  );

/**
 * On Android, a text that is pasted into a field with one line keeps its line breaks. Nobody sees
 * them, but a password that ends in one is wrong, and the field becomes as high as all lines.
 */
const withoutLineBreaks = (TextInput: ComponentType<TextInputProps>) =>
  Object.assign(
    ({ onChangeText, ...props }: TextInputProps) =>
      createElement(TextInput, {
        ...props,
        onChangeText: props.multiline
          ? onChangeText
          : text => onChangeText?.(text.replace(/[\r\n]+$/, '').replace(/\s*[\r\n]+\s*/g, ' ')),
      }),
    TextInput,
  );

export function setToolkitDefaults() {
  addPolyfills();
  LogBox.ignoreAllLogs();
  // React no longer supports default props for functions, so React Native's exports are replaced.
  const toolkit = require('react-native');
  for (const [owner, name, value] of [
    [toolkit, 'Text', withFixedFontSize(toolkit.Text)],
    [toolkit, 'TextInput', withoutLineBreaks(withFixedFontSize(toolkit.TextInput))],
    [toolkit.Animated, 'Text', withFixedFontSize(toolkit.Animated.Text)],
  ]) {
    Object.defineProperty(owner, name, { configurable: true, enumerable: true, value });
  }
}
