/*
 * Supplies the Food Lion names to the shared transfer component through `transferOf`.
 */
import { TransferByBackEnd } from '../transfer/TransferByBackEnd';
import { transferOf } from '../transfer/transferOf';

export default transferOf(screen => (
  <TransferByBackEnd {...screen} appName="FoodLion" siteName="foodlion.com" />
));
