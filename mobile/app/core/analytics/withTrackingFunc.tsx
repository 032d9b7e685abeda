import { type ComponentType, useEffect, useEffectEvent } from 'react';
import { logError } from '../logging/log';

/**
 * Calls `report` with the screen's props once the screen has opened. Errors in `report` don't
 * affect the screen.
 */
export const withTrackingFunc =
  <Props extends object>(report: (props: Props) => unknown) =>
  (Screen: ComponentType<Props>) =>
    function Tracked(props: Props) {
      const reportOpening = useEffectEvent(async () => {
        try {
          await report(props);
        } catch (error) {
          logError(error);
        }
      });
      useEffect(() => {
        reportOpening();
      }, []);
      return <Screen {...props} />;
    };
