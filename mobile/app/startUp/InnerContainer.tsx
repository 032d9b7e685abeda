import { type ComponentProps, lazy, Suspense, useEffect, useLayoutEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { ModalGeneric } from '../components/sheets/ModalGeneric';
import { ModalShowcase } from '../components/sheets/ModalShowcase';
import { Toast } from '../components/sheets/Toast';
import { environment } from '../core/environment';
import { NavigationService } from '../core/navigation/navigationService';
import { navigationMiddleware } from '../core/navigation/screenTracking';
import { appStore } from '../core/store/appStore';
import { isAnyModalOpen } from '../core/store/slices/modal';
import type { RootState } from '../core/store/state';
import { ToastService } from '../core/toast/toastService';
import { LoggedInStack, LoggedOutStack } from '../navigation/stacks';
import { ProductOptionsCardsContainer } from '../pantry/selection/ProductOptionsCardsContainer';
import { nothingChanged } from '../platform/controls/strayPresses';
import { WindowRoot } from '../platform/controls/WindowRoot';
import { screen } from '../platform/screen/screen';
import { isGalleryRequested } from '../platform/startUp/galleryRequest';
import { splashScreen } from '../platform/startUp/splashScreen';
import { ContextMenu } from '../recipes/components/ContextMenu';
import { InvisibleWebviewManager } from '../retailers/components/InvisibleWebviewManager';
import { DimmingSheet } from './DimmingSheet';
import { between, useSheetMovement } from './useSheetMovement';

const KitGallery = lazy(() => import('../components/gallery/KitGallery'));
const isGalleryOpen =
  (process.env.NODE_ENV !== 'production' || environment.isDev()) && isGalleryRequested();

const onNavigationStateChange = navigationMiddleware(appStore);

/** Hides the screens behind an open modal from Android's screen reader. */
const Background = (view: ComponentProps<typeof Animated.View>) => (
  <Animated.View
    {...view}
    importantForAccessibility={useSelector(isAnyModalOpen) ? 'no-hide-descendants' : 'auto'}
    role="main"
  />
);

/** The stack of screens and, above it, the modals that any screen can open. */
export function InnerContainer() {
  const loggedIn = useSelector(({ authProps }: RootState) => authProps.loggedIn);
  useEffect(() => {
    if (!loggedIn) splashScreen.hide();
  }, [loggedIn]);
  // Whoever presses a button of the first screen meanwhile, presses the same one here.
  useLayoutEffect(nothingChanged, []);
  // A sheet that was opened on the first screen is already in its place.
  const [isSheetOpen] = useState(() => isAnyModalOpen(appStore.getState()));
  const movement = useSheetMovement(isSheetOpen ? 1 : 0);
  const { backgroundAnimatedValue } = movement;
  const Stack = loggedIn ? LoggedInStack : LoggedOutStack;

  return (
    <WindowRoot style={[styles.screen, screen.frame]}>
      <SafeAreaProvider initialMetrics={screen.startMetrics}>
        <Background
          style={[
            styles.screen,
            screen.clip,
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
        <DimmingSheet {...movement} />
        <ModalGeneric />
        <Toast getRef={ToastService.setToastRef} />
        <ContextMenu />
        <ModalShowcase />
        <InvisibleWebviewManager />
      </SafeAreaProvider>
    </WindowRoot>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
