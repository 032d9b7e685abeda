import type { ReactElement } from 'react';
import { closeAdditionalModal, openAdditionalModal } from '../../core/actions/modalActions';
import { appStore } from '../../core/store/appStore';

/** Opens a sheet over those that are open; the `close` that it is drawn with leaves them open. */
export function openAbove(id: string, draw: (close: () => void) => ReactElement) {
  const close = () => {
    appStore.dispatch(closeAdditionalModal(id));
  };
  appStore.dispatch(openAdditionalModal({ id, content: draw(close) }));
}
