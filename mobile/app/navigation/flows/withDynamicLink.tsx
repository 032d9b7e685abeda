import { type ComponentType, useEffect } from 'react';
import { receiveLinks } from './receiveLinks';

/** Receives links and shared texts as long as the root component is mounted. */
export function withDynamicLink<Props extends object>(Root: ComponentType<Props>) {
  return function LinkReceiver(props: Props) {
    useEffect(receiveLinks, []);
    return <Root {...props} />;
  };
}
