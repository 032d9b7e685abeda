export * from './camera.shared';
