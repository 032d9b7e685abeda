import { type ComponentType, createElement } from 'react';
import { LogBox } from 'react-native';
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

export function setToolkitDefaults() {
  addPolyfills();
  LogBox.ignoreAllLogs();
  // React no longer supports default props for functions, so React Native's exports are replaced.
  const toolkit = require('react-native');
  for (const [owner, name] of [
    [toolkit, 'Text'],
    [toolkit, 'TextInput'],
    [toolkit.Animated, 'Text'],
  ]) {
    const value = withFixedFontSize(owner[name]);
    Object.defineProperty(owner, name, { configurable: true, enumerable: true, value });
  }
}
