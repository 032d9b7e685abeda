import { setZXingModuleOverrides } from 'barcode-detector/ponyfill';
import { Asset } from 'expo-asset';

export * from './camera.shared';

// Browsers without a barcode reader of their own get one from this server, never from another one.
setZXingModuleOverrides({
  locateFile: () => Asset.fromModule(require('zxing-wasm/reader/zxing_reader.wasm')).uri,
});
