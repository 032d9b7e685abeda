import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { ignorePressesFor } from '../../platform/controls/strayPresses';
import { screen } from '../../platform/screen/screen';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { ModalFrame } from './ModalFrame';

const MOVE_MS = 200;

type Props = {
  /** Shows or hides; hiding is animated. */
  isVisible: boolean;
  children?: ReactNode;
};

/** A full-screen modal above a dark background. It slides in from below. */
export function Modal({ isVisible, children }: Props) {
  const { currentScreenHeight } = useScreenWidth();
  const [isDrawn, setDrawn] = useState(isVisible);
  const position = useRef(new Animated.Value(0)).current;
  if (isVisible && !isDrawn) setDrawn(true);
  // The content stays until the modal has slid out.
  const [content, setContent] = useState(children);
  if (isVisible && children !== content) setContent(children);

  useEffect(() => {
    if (!isDrawn) return;
    const move = Animated.timing(position, {
      toValue: isVisible ? 1 : 0,
      duration: MOVE_MS,
      useNativeDriver: true,
    });
    if (isVisible) ignorePressesFor(MOVE_MS);
    // A modal that is reopened during its closing animation stays open.
    move.start(({ finished }) => finished && !isVisible && setDrawn(false));
    return () => move.stop();
  }, [isVisible, isDrawn, position]);

  if (!isDrawn) return null;
  const translateY = position.interpolate({
    inputRange: [0, 1],
    outputRange: [currentScreenHeight, 0],
  });
  return (
    <ModalFrame
      leaving={!isVisible}
      sheet={content}
      style={{
        opacity: position,
        transform: [{ translateY }],
      }}
    >
      <View style={styles.backdrop} />
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...screen.wholeWindow, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
});
