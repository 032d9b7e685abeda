import { WebView } from '../../components/webPages/WebView';
import type { ScreenProps } from '../../core/navigation/routeParams';

/** The retailer's web site, for creating an account or resetting a password. */
export default function StoreWebView({ route }: ScreenProps<'StoreWebview'>) {
  const { loginUrl, url } = route.params.store;
  return <WebView source={{ uri: loginUrl ?? url ?? '' }} />;
}
