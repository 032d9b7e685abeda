import { setZXingModuleOverrides } from 'barcode-detector/ponyfill';
import { Asset } from 'expo-asset';

export * from './camera.shared';

// Browsers without a barcode reader load one from our own server, never from another one.
setZXingModuleOverrides({
  locateFile: () => Asset.fromModule(require('zxing-wasm/reader/zxing_reader.wasm')).uri,
});
