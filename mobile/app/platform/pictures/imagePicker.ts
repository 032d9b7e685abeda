import type { ImagePickerResult } from 'expo-image-picker';
import {
  getCameraPermissionsAsync,
  getPendingResultAsync,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';
import { Platform } from 'react-native';

const pictureUrl = ({ assets }: ImagePickerResult) => {
  const url = assets?.[0]?.uri;
  return Platform.OS === 'ios' ? url?.replace('file://', '') : url;
};

export const isCameraAllowed = async () => (await getCameraPermissionsAsync()).granted;

/** Asks for the camera permission. After a refusal, `takePhoto` fails. */
export const requestCamera = () => requestCameraPermissionsAsync();

/** Returns the photo's local address, or undefined when the user cancels. */
export const takePhoto = async () => pictureUrl(await launchCameraAsync({ quality: 1 }));

let rescued: string | undefined;

/**
 * Android may end the application while the camera is open. Then this returns the photo's local
 * address after the next start, until `forget` is called.
 */
export const rescuedPhoto = {
  find: async () => {
    const result = await getPendingResultAsync();
    if (result && 'assets' in result) rescued = pictureUrl(result);
    return rescued;
  },
  forget: () => {
    rescued = undefined;
  },
};

/** Returns the picture's local address, or undefined when the user cancels. */
export const choosePhoto = async () => pictureUrl(await launchImageLibraryAsync({ quality: 1 }));
