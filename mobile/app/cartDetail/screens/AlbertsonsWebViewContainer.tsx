import type { ScreenProps } from '../../core/navigation/routeParams';
import { TransferByBackEnd } from '../transfer/TransferByBackEnd';

/** Several store chains use this screen. Each has its own web site and application. */
export default function AlbertsonsWebViewContainer(
  screen: ScreenProps<'AlbertsonsWebViewContainer'>,
) {
  const { name, url } = screen.route.params.cart.store;
  return <TransferByBackEnd appName={name} screen={screen} siteName={url} />;
}
