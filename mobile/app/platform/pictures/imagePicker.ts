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

/** Asks for the camera permission. If the user refuses, the camera shows that when it opens. */
export const requestCamera = () => requestCameraPermissionsAsync();

/** Returns the photo's local address, or undefined when the user cancels. */
export const takePhoto = async () => pictureUrl(await launchCameraAsync({ quality: 1 }));

/** Returns the picture's local address, or undefined when the user cancels. */
export const choosePhoto = async () => pictureUrl(await launchImageLibraryAsync({ quality: 1 }));
