import { TransferByBackEnd } from '../transfer/TransferByBackEnd';
import { transferOf } from '../transfer/transferOf';

/** Several store chains use this screen. Each has its own web site and application. */
export default transferOf(screen => {
  const { name, url } = screen.cart.store;
  return <TransferByBackEnd {...screen} appName={name} siteName={url} />;
});
