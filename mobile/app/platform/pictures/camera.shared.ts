import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

export { CameraView, useCameraPermissions } from 'expo-camera';

type Size = { width: number; height: number };

/** Rotates a photo clockwise and makes it fit into a box. Returns the copy's local address. */
export async function turnPhoto(photo: string, degrees: number, box: Size) {
  const turned = await ImageManipulator.manipulate(photo).rotate(degrees).renderAsync();
  const scale = Math.min(1, box.width / turned.width, box.height / turned.height);
  const size = {
    width: Math.round(turned.width * scale),
    height: Math.round(turned.height * scale),
  };
  const fitting = await ImageManipulator.manipulate(turned).resize(size).renderAsync();
  return (await fitting.saveAsync({ compress: 1, format: SaveFormat.JPEG })).uri;
}
