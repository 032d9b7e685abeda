import { Image } from 'expo-image';
import { Platform } from 'react-native';
import type { Memory } from './memory.types';

export const memory: Memory = {
  usage: async () => {
    if (Platform.OS !== 'android') return undefined;
    // Loaded only on phones that need it, because the package also starts to watch the battery and
    // the headphones.
    const { getMaxMemory, getUsedMemory } = await import('react-native-device-info');
    const [largest, used] = await Promise.all([getMaxMemory(), getUsedMemory()]);
    return { largest, used };
  },
  emptyImageCaches: async () => {
    await Image.clearMemoryCache();
    await Image.clearDiskCache();
  },
};
