import { Component } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { followTabBar, getTabRef } from '../../core/navigation/tabBar';
import { isAnyModalOpen } from '../../core/store/slices/modal';
import type { RootState } from '../../core/store/state';
import {
  followLowerButtons,
  heightOfLowerButtons,
  LOWER_BUTTON,
} from '../../core/toast/lowerButtons';
import { setToastOnScreen } from '../../core/toast/toastOnScreen';
import type { ToastPool, ToastRequest } from '../../core/toast/toastService';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { textScale } from '../../platform/screen/textScale';
import { TOAST_PADDING, ToastComponent } from './ToastComponent';

const TIMEOUT_MS = 3000;
const SLIDE_IN_MS = 250;
const SLIDE_OUT_MS = 200;
const CARD_BORDER = 1;
const THREE_LINES = 3 * 17 * textScale;
const CARD_HEIGHT = Math.max(55, THREE_LINES + 2 * TOAST_PADDING) + 2 * CARD_BORDER;
const SIDES = { left: 10, right: 10 };
const ABOVE_KEYBOARD = 8;
/** The height above the keyboard that a toast takes. */
export const ROOM_ABOVE_KEYBOARD = CARD_HEIGHT + ABOVE_KEYBOARD;
/** Keeps toasts below the back arrow of a sheet that fills the screen. */
const UPPER_BUTTONS = 52;

type ShownToast = ToastRequest & {
  id: number;
  isLeaving: boolean;
  /** 0 when the toast is in place, 1 when it is hidden. */
  position: Animated.Value;
};

type Props = {
  /**
   * Called with the toasts' methods when the component mounts. The returned function is called when
   * it unmounts.
   */
  getRef?: (pool: ToastPool) => () => void;
  modalVisible: boolean;
  /**
   * Toasts appear at the top while a sheet is open, because sheets have their buttons at the
   * bottom.
   */
  isSheetOpen: boolean;
  topInset: number;
};

class ToastsPool
  extends Component<Props, { toasts: ShownToast[]; keyboardHeight: number }>
  implements ToastPool
{
  state = { toasts: [] as ShownToast[], keyboardHeight: 0 };

  private lastId = 0;
  // Toasts can be requested faster than React updates the state, so the list is also kept here.
  private toasts: ShownToast[] = [];
  private timers = new Set<ReturnType<typeof setTimeout>>();
  private takeBack?: () => void;
  private stopFollowingKeyboard?: () => void;
  private stopFollowingTabBar?: () => void;
  private stopFollowingButtons?: () => void;

  componentDidMount() {
    this.takeBack = this.props.getRef?.(this);
    this.stopFollowingKeyboard = keyboard.onHeightChange(keyboardHeight =>
      this.setState({ keyboardHeight }),
    );
    this.stopFollowingTabBar = followTabBar(this.placeAgain);
    this.stopFollowingButtons = followLowerButtons(this.placeAgain);
  }

  private placeAgain = () => {
    if (this.toasts.length > 0) this.forceUpdate();
  };

  componentDidUpdate({ modalVisible }: Props) {
    if (this.props.modalVisible && !modalVisible) this.draw([]);
  }

  componentWillUnmount() {
    this.takeBack?.();
    this.stopFollowingKeyboard?.();
    this.stopFollowingTabBar?.();
    this.stopFollowingButtons?.();
    for (const timer of this.timers) clearTimeout(timer);
  }

  show = (request: ToastRequest) => {
    if (this.props.modalVisible && !request.inModal) return;
    const others = this.toasts.filter(({ subtitle }) => subtitle !== request.subtitle);
    // A toast with a button always replaces an older one with the same text: its "Undo" belongs to
    // the newer change.
    if (others.length < this.toasts.length && !request.buttonText) return;
    this.lastId += 1;
    const toast = {
      ...request,
      id: this.lastId,
      isLeaving: false,
      position: new Animated.Value(1),
    };
    this.draw([...others, toast]);
    this.slide(toast, 0, SLIDE_IN_MS);
    this.later(() => this.hide(toast), request.toastTimeout || TIMEOUT_MS);
  };

  hideAll = () => {
    for (const toast of this.toasts) this.hide(toast);
  };

  /** Runs the action only once, because the second half of a double tap must not undo twice. */
  private runAction(toast: ShownToast) {
    const { onPress } = toast;
    toast.onPress = undefined;
    onPress?.();
  }

  private hide(toast: ShownToast) {
    if (toast.isLeaving || !this.toasts.includes(toast)) return;
    toast.isLeaving = true;
    this.slide(toast, 1, SLIDE_OUT_MS);
    this.later(() => this.draw(this.toasts.filter(other => other !== toast)), SLIDE_OUT_MS);
  }

  private draw(toasts: ShownToast[]) {
    this.toasts = toasts;
    this.setState({ toasts });
    setToastOnScreen(toasts.length > 0);
  }

  private slide({ position }: ShownToast, toValue: number, duration: number) {
    Animated.timing(position, {
      toValue,
      duration,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: true,
    }).start();
  }

  private later(run: () => void, milliseconds: number) {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      run();
    }, milliseconds);
    this.timers.add(timer);
  }

  private isTabBarVisible() {
    if (this.props.modalVisible) return false;
    try {
      return getTabRef()?.isVisible() ?? false;
    } catch {
      return true; // The tab bar is still being mounted.
    }
  }

  private place() {
    const { isSheetOpen, topInset } = this.props;
    if (isSheetOpen) return { top: topInset + UPPER_BUTTONS };
    const { keyboardHeight } = this.state;
    if (keyboardHeight)
      return { bottom: (keyboard.coversWindow ? keyboardHeight : 0) + ABOVE_KEYBOARD };
    const buttons = heightOfLowerButtons();
    // Screens without tabs have their main button at the bottom.
    if (!this.isTabBarVisible()) return { bottom: Math.max(buttons, LOWER_BUTTON) };
    return { bottom: PLATFORM_STYLES.toastAboveTabs + buttons };
  }

  render() {
    const { toasts } = this.state;
    const hiddenAt = this.props.isSheetOpen ? -CARD_HEIGHT : CARD_HEIGHT;
    // The pool stays mounted when it is empty: a screen reader announces only what is added to a
    // region that exists.
    return (
      <View
        accessibilityLiveRegion="polite"
        pointerEvents="box-none"
        role="status"
        testID="toasts"
        style={[
          styles.pool,
          toasts.length > 0 && { ...SIDES, height: CARD_HEIGHT, ...this.place() },
        ]}
      >
        {toasts.map(toast => (
          <Animated.View
            key={toast.id}
            style={[
              styles.toast,
              this.props.isSheetOpen ? { top: 0 } : { bottom: 0 },
              {
                // Nothing lies below or above it behind which it could slide.
                opacity: Animated.subtract(1, toast.position),
                transform: [{ translateY: Animated.multiply(toast.position, hiddenAt) }],
              },
            ]}
          >
            <ToastComponent
              {...toast}
              onHide={() => this.hide(toast)}
              onPress={() => this.runAction(toast)}
            />
          </Animated.View>
        ))}
      </View>
    );
  }
}

/** Shows all toasts. It is mounted once, at the root. */
export function Toast({ getRef }: Pick<Props, 'getRef'>) {
  const modalVisible = useSelector(({ modal }: RootState) => modal.modalVisible);
  const isSheetOpen = useSelector(isAnyModalOpen);
  const { top } = useSafeAreaInsets();
  return (
    <ToastsPool
      getRef={getRef}
      isSheetOpen={isSheetOpen}
      modalVisible={modalVisible}
      topInset={top}
    />
  );
}

const styles = StyleSheet.create({
  pool: { left: 0, position: 'absolute', right: 0 },
  toast: {
    // Sets the toast apart from a dimmed screen.
    borderColor: '#888',
    borderRadius: 12,
    borderWidth: CARD_BORDER,
    left: 0,
    overflow: 'hidden',
    position: 'absolute',
    right: 0,
  },
});
