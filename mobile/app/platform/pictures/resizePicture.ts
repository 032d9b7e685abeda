import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { ResizePicture } from './resizePicture.types';

export const resizePicture: ResizePicture = async (picture, maxWidth, maxHeight) => {
  // With these limits, a large photo is never in memory as a whole.
  const fitting = await ImageManipulator.manipulate(picture, { maxWidth, maxHeight }).renderAsync();
  return (await fitting.saveAsync({ compress: 1, format: SaveFormat.JPEG })).uri;
};
