import type { ComponentType } from 'react';

/**
 * Turns a hook into a higher-order component, which passes the hook's result on as props. The hook
 * receives the component's props.
 */
export const withHook =
  <Needs, Given extends object>(useGiven: (needs: Needs) => Given) =>
  <Props extends Partial<Given> & Needs>(Screen: ComponentType<Props>) =>
    function WithHook(props: Omit<Props, keyof Given> & Needs) {
      return <Screen {...(props as Props)} {...useGiven(props)} />;
    };
