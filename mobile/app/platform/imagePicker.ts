import type { ImagePickerResult } from 'expo-image-picker';
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';
import { Platform } from 'react-native';

const pictureUrl = ({ assets }: ImagePickerResult) => {
  const url = assets?.[0]?.uri;
  return Platform.OS === 'ios' ? url?.replace('file://', '') : url;
};

/** Asks for the camera. A refusal shows when the camera opens. */
export const requestCamera = () => requestCameraPermissionsAsync();

/** The local address of the picture taken, nothing when the user changed their mind. */
export const takePhoto = async () => pictureUrl(await launchCameraAsync({ quality: 1 }));

/** The local address of the picture chosen, nothing when the user changed their mind. */
export const choosePhoto = async () => pictureUrl(await launchImageLibraryAsync({ quality: 1 }));
