import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import type { Animated } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { closeModal } from '../../core/actions/modalActions';
import type { RootState } from '../../core/store/state';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { ModalFrame } from './ModalFrame';
import { useCloseOnBack } from './useCloseOnBack';

type Props = {
  /** The sheet's position: 0 below the screen, 1 in place. */
  modalAnimatedValue: Animated.Value;
  /** Slides the sheet up while the screen behind it shrinks. */
  zoomOutBackground: () => void;
  /** Slides the sheet down. It calls back at the end, also when another animation interrupts it. */
  zoomInBackground: (whenDone: () => void) => void;
};

/**
 * The bottom sheet, of which there is only one. Its content includes the area that closes it when
 * tapped.
 */
export function ModalOptions({ modalAnimatedValue, zoomOutBackground, zoomInBackground }: Props) {
  const { currentScreenHeight } = useScreenWidth();
  const { modalVisible, content, modalProps } = useSelector(
    ({ modal }: RootState) => modal.optionsModal,
  );
  const dispatch = useDispatch();
  // The rendered content, which stays until the sheet has slid out.
  const [sheet, setSheet] = useState<{ content: ReactNode; modalProps?: object }>();
  const lastMovement = useRef(0);
  const wasVisible = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the request moves the sheet
  useLayoutEffect(() => {
    if (!modalVisible && !wasVisible.current) return;
    wasVisible.current = modalVisible;
    lastMovement.current += 1;
    const movement = lastMovement.current;
    if (modalVisible) {
      setSheet({ content, modalProps });
      zoomOutBackground();
    } else {
      // A sheet that was reopened in the meantime keeps its new content.
      zoomInBackground(() => movement === lastMovement.current && setSheet(undefined));
    }
  }, [modalVisible, content]);

  useCloseOnBack(() => dispatch(closeModal()), modalVisible);

  if (!sheet) return null;
  const translateY = modalAnimatedValue.interpolate({
    inputRange: [0, 1],
    outputRange: [currentScreenHeight, 0],
    extrapolate: 'clamp',
  });
  return (
    <ModalFrame
      leaving={!modalVisible}
      sheet={sheet.content}
      style={{ transform: [{ translateY }] }}
      {...sheet.modalProps}
    />
  );
}
