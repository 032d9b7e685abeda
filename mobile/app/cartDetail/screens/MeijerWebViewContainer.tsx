/*
 * Supplies the Meijer names to the shared transfer component and passes the screen props whole.
 */
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TransferByBackEnd } from '../transfer/TransferByBackEnd';

export default function MeijerWebViewContainer(screen: ScreenProps<'MeijerWebViewContainer'>) {
  return <TransferByBackEnd appName="Meijer" screen={screen} siteName="meijer.com" />;
}
