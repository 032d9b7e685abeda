import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
import {
  BARCODE_SCANS_QUERY,
  CLEAR_BARCODE_SCAN_HISTORY_MUTATION,
  REMOVE_PURCHASE_BY_BARCODE_MUTATION,
  SCAN_BARCODE_GET_PRODUCT_MUTATION,
  SCAN_BARCODE_MUTATION,
  UPDATE_SCANNED_BARCODE_MUTATION,
} from './barcodesCatalog';

type BarcodeScansProps = { scanType: string };

function useBarcodeScans({ scanType }: BarcodeScansProps) {
  const query = useQuery(BARCODE_SCANS_QUERY, { variables: { scanType } });
  return {
    barcodeScansQuery: query,
    fetchMore: () =>
      query.fetchMore({ variables: { endCursor: query.data?.barcodeScans.pageInfo.endCursor } }),
  };
}

export type WithBarcodeScans = ReturnType<typeof useBarcodeScans>;

export function withBarcodeScansQuery<Props extends WithBarcodeScans & BarcodeScansProps>(
  Screen: ComponentType<Props>,
) {
  return function BarcodeScansData(props: Omit<Props, keyof WithBarcodeScans> & BarcodeScansProps) {
    return <Screen {...(props as Props)} {...useBarcodeScans(props)} />;
  };
}

function useClearBarcodeScanHistory() {
  const send = useSend(CLEAR_BARCODE_SCAN_HISTORY_MUTATION);
  return (scanType: string) => send({ scanType });
}

export type WithClearBarcodeScanHistory = {
  clearBarcodeScanHistory: ReturnType<typeof useClearBarcodeScanHistory>;
};

export function withClearBarcodeScanHistoryMutation<Props extends WithClearBarcodeScanHistory>(
  Screen: ComponentType<Props>,
) {
  return function ClearBarcodeScanHistory(props: Omit<Props, keyof WithClearBarcodeScanHistory>) {
    return <Screen {...(props as Props)} clearBarcodeScanHistory={useClearBarcodeScanHistory()} />;
  };
}

const useSubmitBarcodeScan = () => useSend(SCAN_BARCODE_MUTATION);

export type WithBarcode = { submitBarcodeScan: ReturnType<typeof useSubmitBarcodeScan> };

export function withBarcodeMutation<Props extends WithBarcode>(Screen: ComponentType<Props>) {
  return function SubmitBarcodeScan(props: Omit<Props, keyof WithBarcode>) {
    return <Screen {...(props as Props)} submitBarcodeScan={useSubmitBarcodeScan()} />;
  };
}

const useScanBarcodeGetProduct = () => useSend(SCAN_BARCODE_GET_PRODUCT_MUTATION);

export type WithBarcodeScanGetProduct = {
  scanBarcodeGetProduct: ReturnType<typeof useScanBarcodeGetProduct>;
};

export function withBarcodeScanGetProductMutation<Props extends WithBarcodeScanGetProduct>(
  Screen: ComponentType<Props>,
) {
  return function ScanBarcodeGetProduct(props: Omit<Props, keyof WithBarcodeScanGetProduct>) {
    return <Screen {...(props as Props)} scanBarcodeGetProduct={useScanBarcodeGetProduct()} />;
  };
}

const useRemovePurchaseByBarcode = () => useSend(REMOVE_PURCHASE_BY_BARCODE_MUTATION);

export type WithRemovePurchaseByBarcode = {
  removePurchaseByBarcode: ReturnType<typeof useRemovePurchaseByBarcode>;
};

export function withRemovePurchaseByBarcodeMutation<Props extends WithRemovePurchaseByBarcode>(
  Screen: ComponentType<Props>,
) {
  return function RemovePurchaseByBarcode(props: Omit<Props, keyof WithRemovePurchaseByBarcode>) {
    return <Screen {...(props as Props)} removePurchaseByBarcode={useRemovePurchaseByBarcode()} />;
  };
}

const useUpdateScannedBarcode = () => useSend(UPDATE_SCANNED_BARCODE_MUTATION);

export type WithUpdateScannedBarcode = {
  updateScannedBarcode: ReturnType<typeof useUpdateScannedBarcode>;
};

export function withUpdateScannedBarcodeMutation<Props extends WithUpdateScannedBarcode>(
  Screen: ComponentType<Props>,
) {
  return function UpdateScannedBarcode(props: Omit<Props, keyof WithUpdateScannedBarcode>) {
    return <Screen {...(props as Props)} updateScannedBarcode={useUpdateScannedBarcode()} />;
  };
}
