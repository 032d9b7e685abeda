import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  BARCODE_SCANS_QUERY,
  CLEAR_BARCODE_SCAN_HISTORY_MUTATION,
  REMOVE_PURCHASE_BY_BARCODE_MUTATION,
  SCAN_BARCODE_GET_PRODUCT_MUTATION,
  SCAN_BARCODE_MUTATION,
  UPDATE_SCANNED_BARCODE_MUTATION,
} from './barcodesCatalog';

function useBarcodeScans({ scanType }: { scanType: string }) {
  const query = useQuery(BARCODE_SCANS_QUERY, { variables: { scanType } });
  return {
    barcodeScansQuery: query,
    fetchMore: () =>
      query.fetchMore({ variables: { endCursor: query.data?.barcodeScans.pageInfo.endCursor } }),
  };
}
export const withBarcodeScansQuery = withHook(useBarcodeScans);

function useClearBarcodeScanHistory() {
  const send = useSend(CLEAR_BARCODE_SCAN_HISTORY_MUTATION);
  return { clearBarcodeScanHistory: (scanType: string) => send({ scanType }) };
}
export const withClearBarcodeScanHistoryMutation = withHook(useClearBarcodeScanHistory);

export const withBarcodeMutation = withHook(() => ({
  submitBarcodeScan: useSend(SCAN_BARCODE_MUTATION),
}));

export const withBarcodeScanGetProductMutation = withHook(() => ({
  scanBarcodeGetProduct: useSend(SCAN_BARCODE_GET_PRODUCT_MUTATION),
}));

export const withRemovePurchaseByBarcodeMutation = withHook(() => ({
  removePurchaseByBarcode: useSend(REMOVE_PURCHASE_BY_BARCODE_MUTATION),
}));

export const withUpdateScannedBarcodeMutation = withHook(() => ({
  updateScannedBarcode: useSend(UPDATE_SCANNED_BARCODE_MUTATION),
}));
