import { type ComponentType, useEffect } from 'react';
import { receiveLinks } from './receiveLinks';

/** For the root: links and shared texts reach the application as long as it is mounted. */
export function withDynamicLink<Props extends object>(Root: ComponentType<Props>) {
  return function LinkReceiver(props: Props) {
    useEffect(receiveLinks, []);
    return <Root {...props} />;
  };
}
