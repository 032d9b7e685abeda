import { useEffect, useRef } from 'react';
import { WebView } from '../../components/webPages/WebView';
import type { ScreenProps } from '../../core/navigation/routeParams';

/** Shows any web page. The opening screen can pass `onUnmount` to learn when the user leaves. */
export default function WebViewContainer({ route }: ScreenProps<'WebViewContainer'>) {
  const onUnmount = useRef(route.params?.onUnmount);

  useEffect(
    () => () => {
      try {
        onUnmount.current?.();
      } catch {
        // An error in that callback must not keep the user on this page.
      }
    },
    [],
  );

  return <WebView source={{ uri: route.params?.url ?? '' }} />;
}
