import type { ScreenProps } from '../../core/navigation/routeParams';
import { TransferByBackEnd } from '../components/TransferByBackEnd';

/** Many stores share this way, each with a site and an application of its own. */
export default function AlbertsonsWebViewContainer(
  screen: ScreenProps<'AlbertsonsWebViewContainer'>,
) {
  const { name, url } = screen.route.params.cart.store;
  return <TransferByBackEnd appName={name} screen={screen} siteName={url} />;
}
