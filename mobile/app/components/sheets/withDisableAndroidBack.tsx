import type { ComponentType } from 'react';
import { useCloseOnBack } from './useCloseOnBack';

const stay = () => {};

/** Disables the back button and Escape while the component is mounted. */
export function withDisableAndroidBack<Props extends object>(Blocking: ComponentType<Props>) {
  return function WithoutBackButton(props: Props) {
    useCloseOnBack(stay);
    return <Blocking {...props} />;
  };
}
