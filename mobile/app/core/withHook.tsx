import type { ComponentType } from 'react';

/** Makes a higher-order component that passes on what `useHook` returns; the hook gets the properties. */
export const withHook =
  <Needs, Given extends object>(useGiven: (needs: Needs) => Given) =>
  <Props extends Partial<Given> & Needs>(Screen: ComponentType<Props>) =>
    function WithHook(props: Omit<Props, keyof Given> & Needs) {
      return <Screen {...(props as Props)} {...useGiven(props)} />;
    };
