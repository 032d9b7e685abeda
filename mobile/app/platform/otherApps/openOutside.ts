import { Linking } from 'react-native';
import type { OpenOutside } from './openOutside.types';

export const openOutside: OpenOutside = async address => {
  try {
    await Linking.openURL(address);
    return 'opened';
  } catch {
    return 'failed';
  }
};
