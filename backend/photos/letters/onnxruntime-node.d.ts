// Version 1.16.3 takes 98 MB. The newest one isn't faster, and takes 294 MB.
// The package comes without its types, which are those of its other half.
declare module 'onnxruntime-node' {
  export * from 'onnxruntime-common';
}
