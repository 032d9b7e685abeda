import UIManager from 'react-native-web/dist/exports/UIManager';

type Measured = Parameters<typeof UIManager.measure>[1];
type MeasuredInWindow = Parameters<typeof UIManager.measureInWindow>[1];

const methods = {
  measure(this: Element, callback: Measured) {
    UIManager.measure(this, callback);
  },
  measureLayout(this: Element, relativeTo: Element, success: Measured, failure: () => void) {
    UIManager.measureLayout(this, relativeTo, failure, success);
  },
  measureInWindow(this: Element, callback: MeasuredInWindow) {
    UIManager.measureInWindow(this, callback);
  },
};

const addMethods = (element: Element | null) => {
  if (element) Object.assign(element, methods);
};

/**
 * Replaces how elements get the methods by which they are measured. React Native Web writes new
 * ones for each element. This can go when it shares them.
 */
export default function usePlatformMethods() {
  return addMethods;
}
