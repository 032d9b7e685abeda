import { Image } from 'expo-image';
import { Platform } from 'react-native';
import type { Memory } from './memory.types';

export const memory: Memory = {
  usage: async () => {
    if (Platform.OS !== 'android') return undefined;
    // Once loaded it follows the battery and the headphones, too: phones that don't need it go without.
    const { getMaxMemory, getUsedMemory } = await import('react-native-device-info');
    const [largest, used] = await Promise.all([getMaxMemory(), getUsedMemory()]);
    return { largest, used };
  },
  emptyImageCaches: async () => {
    await Image.clearMemoryCache();
    await Image.clearDiskCache();
  },
};
