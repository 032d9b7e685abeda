import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useRef, useState } from 'react';
import { type GestureResponderEvent, type NativeTouchEvent, StyleSheet, View } from 'react-native';
import { logError } from '../../core/logging/log';
import { CameraView, useCameraPermissions } from '../../platform/pictures/camera';
import { useOnMount } from '../hooks/useOnMount';

export type Photo = { url: string; width?: number; height?: number };

export type CameraHandle = { takePhoto: () => Promise<Photo | undefined> };

type Props = {
  /** Called with the text of each barcode in view, many times a second. Without it none is read. */
  onBarCodeRead?: (code: string) => void;
  /** Called with the camera once it shows its picture. */
  getRef?: (camera: CameraHandle) => void;
  /** Called if there is no camera, or if the application may not use it. */
  onUnavailable?: () => void;
  /** Shown above the camera's picture. */
  children?: ReactNode;
};

const SHOP_CODES = ['upc_a', 'upc_e', 'ean8', 'ean13'] as const;

const distanceBetween = ([a, b]: readonly NativeTouchEvent[]) =>
  Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY);

/** Zooms when the user moves two fingers apart. The zoom has values from 0 to 1. */
function useZoom() {
  const [zoom, setZoom] = useState(0);
  const lastDistance = useRef<number>(undefined);
  return {
    zoom,
    onTouchMove({ nativeEvent: { touches } }: GestureResponderEvent) {
      if (touches.length !== 2) return;
      const distance = distanceBetween(touches);
      const change = (distance - (lastDistance.current ?? distance)) / 400;
      lastDistance.current = distance;
      setZoom(Math.min(Math.max(zoom + change, 0), 1));
    },
    onTouchEnd() {
      lastDistance.current = undefined;
    },
  };
}

/** Reads barcodes or takes photos. All features use this camera, which fills its parent. */
export function VisionCamera(props: Props) {
  const { onBarCodeRead, getRef, onUnavailable, children } = props;
  const [permission, requestPermission] = useCameraPermissions();
  const camera = useRef<CameraView>(null);
  const { zoom, ...touches } = useZoom();
  const isFocused = useIsFocused();

  useOnMount(() => {
    requestPermission().then(({ granted }) => granted || onUnavailable?.(), logError);
  });

  const takePhoto = async () => {
    const photo = await camera.current?.takePictureAsync({ quality: 1, shutterSound: false });
    return photo && { url: photo.uri, width: photo.width, height: photo.height };
  };

  if (!permission?.granted) return null;
  return (
    <View {...touches} style={StyleSheet.absoluteFill}>
      {/* On Android, a screen above that also closes its camera would stop this one for good. */}
      {isFocused && (
        <CameraView
          barcodeScannerSettings={onBarCodeRead && { barcodeTypes: [...SHOP_CODES] }}
          onBarcodeScanned={onBarCodeRead && (({ data }) => data && onBarCodeRead(data))}
          onCameraReady={() => getRef?.({ takePhoto })}
          onMountError={() => onUnavailable?.()}
          ref={camera}
          style={StyleSheet.absoluteFill}
          zoom={zoom}
        />
      )}
      {children}
    </View>
  );
}
