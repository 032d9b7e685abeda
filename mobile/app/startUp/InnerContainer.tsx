import { type ComponentProps, lazy, Suspense, useState } from 'react';
import { Animated, StatusBar, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { ModalGeneric } from '../components/common/ModalGeneric';
import { ModalOptions } from '../components/common/ModalOptions';
import { ModalShowcase } from '../components/common/ModalShowcase';
import { Toast } from '../components/common/Toast';
import { environment } from '../core/environment';
import { NavigationService } from '../core/navigation/navigationService';
import { navigationMiddleware } from '../core/navigation/screenTracking';
import { appStore } from '../core/store/appStore';
import type { RootState } from '../core/store/state';
import { ToastService } from '../core/toast/toastService';
import { LoggedInStack } from '../navigation/LoggedInStack';
import { LoggedOutStack } from '../navigation/LoggedOutStack';
import { isGalleryRequested } from '../platform/galleryRequest';
import { screen } from '../platform/screen';
import { WindowRoot } from '../platform/WindowRoot';
import { ProductOptionsCardsContainer } from '../products/components/ProductOptionsCardsContainer';
import { ContextMenu } from '../recipes/components/ContextMenu';
import { InvisibleWebviewManager } from '../retailers/components/InvisibleWebviewManager';

const KitGallery = lazy(() => import('../components/gallery/KitGallery'));
const isGalleryOpen =
  (process.env.NODE_ENV !== 'production' || environment.isDev()) && isGalleryRequested();

const onNavigationStateChange = navigationMiddleware(appStore);

const SHEET_SPRING = {
  stiffness: 1500,
  damping: 3000,
  mass: 3,
  overshootClamping: true,
  restDisplacementThreshold: 0.01,
  restSpeedThreshold: 0.01,
};
const SHEET_LEAVES_MS = 250;

const between = (value: Animated.Value, closed: number, open: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [closed, open], extrapolate: 'clamp' });

/** The options sheet and the screen behind it move together: 0 without a sheet, 1 with one. */
function useSheetMovement() {
  const [modalAnimatedValue] = useState(() => new Animated.Value(0));
  const [backgroundAnimatedValue] = useState(() => new Animated.Value(0));

  const zoomOut = (whenDone?: () => void) =>
    Animated.parallel([
      Animated.spring(modalAnimatedValue, { toValue: 1, useNativeDriver: true, ...SHEET_SPRING }),
      Animated.timing(backgroundAnimatedValue, { toValue: 1, useNativeDriver: true }),
    ]).start(whenDone);

  const leave = { toValue: 0, duration: SHEET_LEAVES_MS, useNativeDriver: true };
  const zoomIn = (whenDone?: () => void) =>
    Animated.parallel([
      Animated.timing(modalAnimatedValue, leave),
      Animated.timing(backgroundAnimatedValue, leave),
    ]).start(whenDone);

  return { modalAnimatedValue, backgroundAnimatedValue, zoomOut, zoomIn };
}

const isCovered = ({ modal }: RootState) =>
  modal.modalVisible || modal.optionsModal.modalVisible || modal.additionalModals.length > 0;

/** What lies behind the modals, where Android's screen reader would otherwise go on reading. */
const Background = (view: ComponentProps<typeof Animated.View>) => (
  <Animated.View
    {...view}
    importantForAccessibility={useSelector(isCovered) ? 'no-hide-descendants' : 'auto'}
  />
);

/** The stack of screens and, above it, what any screen can open by an action. */
export function InnerContainer() {
  const loggedIn = useSelector(({ authProps }: RootState) => authProps.loggedIn);
  const { modalAnimatedValue, backgroundAnimatedValue, zoomOut, zoomIn } = useSheetMovement();
  const Stack = loggedIn ? LoggedInStack : LoggedOutStack;

  return (
    <WindowRoot style={[styles.screen, screen.frame]}>
      <SafeAreaProvider>
        <StatusBar barStyle="dark-content" />
        <Background
          style={[
            styles.screen,
            {
              transform: [
                { scale: between(backgroundAnimatedValue, 1, 0.99) },
                { translateY: between(backgroundAnimatedValue, 0, -5) },
              ],
            },
          ]}
        >
          {isGalleryOpen ? (
            <Suspense>
              <KitGallery />
            </Suspense>
          ) : (
            <Stack
              getRef={NavigationService.setNavigator}
              onNavigationStateChange={onNavigationStateChange}
            />
          )}
        </Background>
        <ProductOptionsCardsContainer />
        <Animated.View
          pointerEvents="none"
          style={[styles.dimmer, { opacity: between(backgroundAnimatedValue, 0, 0.8) }]}
        />
        <ModalOptions
          modalAnimatedValue={modalAnimatedValue}
          zoomInBackground={zoomIn}
          zoomOutBackground={zoomOut}
        />
        <ModalGeneric />
        <Toast getRef={ToastService.setToastRef} />
        <ContextMenu />
        <ModalShowcase />
        <InvisibleWebviewManager />
      </SafeAreaProvider>
    </WindowRoot>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  dimmer: { ...StyleSheet.absoluteFill, backgroundColor: '#000' },
});
