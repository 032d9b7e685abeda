import { Activity, startTransition, useEffect, useLayoutEffect, useState } from 'react';
import { Provider } from 'react-redux';
import { SignUpLogInModal } from '../accounts/components/SignUpLogInModal';
import { firstStore } from '../core/store/appStore';
import { nothingChanged } from '../platform/controls/strayPresses';
import { afterPaint } from '../platform/screen/afterPaint';
import { DimmingSheet } from './DimmingSheet';
import { useSheetMovement } from './useSheetMovement';

function OpenedSheet() {
  const movement = useSheetMovement();
  // A press that began before this was ready was meant for the same button.
  useLayoutEffect(nothingChanged, []);
  return (
    <Provider store={firstStore}>
      <DimmingSheet {...movement} />
    </Provider>
  );
}

/**
 * The sheet that the welcome screen can open while the application is still loading. Its code runs
 * and its content is rendered, still hidden, as soon as that screen is visible: a press is answered
 * at once.
 */
export function FirstSheet() {
  const [isPrepared, setIsPrepared] = useState(false);
  useEffect(() => {
    afterPaint().then(() => startTransition(() => setIsPrepared(true)));
  }, []);
  if (!isPrepared) return null;
  return (
    <>
      <OpenedSheet />
      <Activity mode="hidden">
        <SignUpLogInModal login />
      </Activity>
    </>
  );
}
