// The package comes without its types, which are those of its other half.
declare module 'onnxruntime-node' {
  export * from 'onnxruntime-common';
}
