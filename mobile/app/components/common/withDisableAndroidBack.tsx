import { type ComponentType, useEffect } from 'react';
import { onBackButton } from '../../platform/backButton';

/** While the component is mounted the back button does nothing. */
export function withDisableAndroidBack<Props extends object>(Blocking: ComponentType<Props>) {
  return function WithoutBackButton(props: Props) {
    useEffect(() => onBackButton(() => true), []);
    return <Blocking {...props} />;
  };
}
