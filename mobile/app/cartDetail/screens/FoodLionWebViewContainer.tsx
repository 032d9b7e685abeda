import type { ScreenProps } from '../../core/navigation/routeParams';
import { TransferByBackEnd } from '../transfer/TransferByBackEnd';

export default function FoodLionWebViewContainer(screen: ScreenProps<'FoodLionWebViewContainer'>) {
  return <TransferByBackEnd appName="FoodLion" screen={screen} siteName="foodlion.com" />;
}
