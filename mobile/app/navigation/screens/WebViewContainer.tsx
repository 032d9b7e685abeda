import { useEffect, useRef } from 'react';
import { WebView } from '../../components/common/WebView';
import type { ScreenProps } from '../../core/navigation/routeParams';

/** Any web page as a screen; the opener can learn when the user leaves it. */
export default function WebViewContainer({ route }: ScreenProps<'WebViewContainer'>) {
  const onUnmount = useRef(route.params?.onUnmount);

  useEffect(
    () => () => {
      try {
        onUnmount.current?.();
      } catch {
        // A failure of the opener's callback must not keep the user on this page.
      }
    },
    [],
  );

  return <WebView source={{ uri: route.params?.url ?? '' }} />;
}
