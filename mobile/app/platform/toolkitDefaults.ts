import { type ComponentType, createElement } from 'react';
import { LogBox } from 'react-native';
import { fillLanguageGaps } from './languageGaps';

/** Texts keep the size that the layouts are drawn for, whatever the system's font size is. */
const withFixedFontSize = <Props extends object>(Component: ComponentType<Props>) =>
  Object.assign(
    (props: Props) => createElement(Component, { allowFontScaling: false, ...props }),
    Component,
  );

export function setToolkitDefaults() {
  fillLanguageGaps();
  LogBox.ignoreAllLogs();
  // Default properties are a thing of the past, so the toolkit's own export is replaced.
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
