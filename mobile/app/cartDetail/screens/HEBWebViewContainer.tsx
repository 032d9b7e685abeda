/*
 * Supplies the H-E-B names to the shared transfer component and passes the screen props whole.
 */
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TransferByBackEnd } from '../transfer/TransferByBackEnd';

export default function HEBWebViewContainer(screen: ScreenProps<'HEBWebViewContainer'>) {
  return <TransferByBackEnd appName="H-E-B" screen={screen} siteName="heb.com" />;
}
