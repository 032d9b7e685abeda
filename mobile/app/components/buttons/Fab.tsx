import { memo, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  type HostInstance,
  Image,
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  type ViewStyle,
} from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { setTooltipAsSeen } from '../../core/actions/modalActions';
import type { RootState } from '../../core/store/state';
import { THEME_GREEN } from '../../core/theme/colors';
import { scrollsBehind } from '../../platform/screen/scrollsBehind';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { TutorialTooltip } from '../tours/TutorialTooltip';
import { KeepToastsAbove } from './KeepToastsAbove';

type Props = {
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** What the button does, for screen readers. */
  accessibilityLabel?: string;
  /** The icon, if it isn't a plus sign. */
  children?: ReactNode;
  /** The id under which the device stores that the tooltip was seen. */
  tooltipId?: string;
  tooltipTutorialText?: string;
  tooltipTutorialMinSessions?: number;
};

type Target = Record<'targetX' | 'targetY' | 'targetW' | 'targetH', number>;

export const FabPlus = () => (
  <Image
    source={require('../../../assets/icons/shoppingList/plus-white.png')}
    style={styles.plus}
  />
);

/** The round button in the lower right corner of a screen. It has a tooltip until it is pressed. */
export const Fab = memo(function Fab({
  onPress,
  style,
  accessibilityLabel,
  children = <FabPlus />,
  tooltipId,
  tooltipTutorialText,
  tooltipTutorialMinSessions,
}: Props) {
  const dispatch = useDispatch();
  const isSeen = useSelector(
    ({ tooltip }: RootState) => !tooltipId || !!tooltip.tooltipIdsShown[tooltipId],
  );
  const button = useRef<HostInstance>(null);
  const [target, setTarget] = useState<Target>();

  const measure = () =>
    button.current?.measureInWindow((targetX, targetY, targetW, targetH) =>
      setTarget({ targetX, targetY, targetW, targetH }),
    );
  const { currentScreenWidth, currentScreenHeight } = useScreenWidth();
  // In another window, the button is elsewhere, but its own layout hasn't changed.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the window changes
  useEffect(() => {
    if (!isSeen) measure();
  }, [currentScreenWidth, currentScreenHeight]);

  const rememberSeen = () => {
    if (tooltipId && !isSeen) dispatch(setTooltipAsSeen({ tooltipId }));
  };
  return (
    <>
      <KeepToastsAbove />
      <TouchableOpacity
        accessibilityLabel={accessibilityLabel}
        accessibilityRole="button"
        onLayout={isSeen ? undefined : measure}
        onPress={() => {
          onPress?.();
          rememberSeen();
        }}
        ref={view => {
          button.current = view;
          scrollsBehind(view);
        }}
        style={[styles.button, style]}
      >
        {children}
      </TouchableOpacity>
      {target && !isSeen && (
        <TutorialTooltip
          {...target}
          key={`${target.targetX} ${target.targetY}`}
          offset={-10}
          onPress={rememberSeen}
          pointerOffset={5}
          text={tooltipTutorialText}
          tooltipTutorialMinSessions={tooltipTutorialMinSessions}
        />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    backgroundColor: THEME_GREEN,
    borderRadius: 28,
    bottom: 20,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.4)',
    height: 56,
    justifyContent: 'center',
    padding: 15,
    position: 'absolute',
    right: 20,
    width: 56,
  },
  plus: { height: 20, width: 20 },
});
