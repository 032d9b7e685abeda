import { useEffect, useState } from 'react';
import { Provider } from 'react-redux';
import { firstStore } from '../core/store/appStore';
import { isAnyModalOpen } from '../core/store/slices/modal';
import { DimmingSheet } from './DimmingSheet';
import { useSheetMovement } from './useSheetMovement';

function OpenedSheet() {
  const movement = useSheetMovement();
  return (
    <Provider store={firstStore}>
      <DimmingSheet {...movement} />
    </Provider>
  );
}

/** The sheet that the welcome screen can open while the application is still loading. */
export function FirstSheet() {
  const [wasOpened, setWasOpened] = useState(false);
  useEffect(
    () => firstStore.subscribe(() => isAnyModalOpen(firstStore.getState()) && setWasOpened(true)),
    [],
  );
  return wasOpened && <OpenedSheet />;
}
