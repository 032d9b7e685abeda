import type { ComponentType } from 'react';
import { useCloseOnBack } from './useCloseOnBack';

const stay = () => {};

/** While the component is mounted the back button and Escape do nothing. */
export function withDisableAndroidBack<Props extends object>(Blocking: ComponentType<Props>) {
  return function WithoutBackButton(props: Props) {
    useCloseOnBack(stay);
    return <Blocking {...props} />;
  };
}
