import type { ComponentType } from 'react';

/** Makes the wrapper that gives a screen what a hook answers; the hook sees the screen's properties. */
export const withHook =
  <Needs, Given extends object>(useGiven: (needs: Needs) => Given) =>
  <Props extends Partial<Given> & Needs>(Screen: ComponentType<Props>) =>
    function WithHook(props: Omit<Props, keyof Given> & Needs) {
      return <Screen {...(props as Props)} {...useGiven(props)} />;
    };
