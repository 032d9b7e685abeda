import { Image } from 'expo-image';
import { Platform } from 'react-native';
import type { Memory } from './memory.types';

export const memory: Memory = {
  usage: async () => {
    if (Platform.OS !== 'android') return undefined;
    // Loaded only on phones that need it, because the package also starts to watch the battery and
    // the headphones.
    const { getTotalMemory, getUsedMemory } = await import('react-native-device-info');
    // Both include the pictures. `getMaxMemory` is the limit of the Java heap, which holds only a
    // small part of what `getUsedMemory` counts.
    const [largest, used] = await Promise.all([getTotalMemory(), getUsedMemory()]);
    return { largest, used };
  },
  emptyImageCaches: async () => {
    await Image.clearMemoryCache();
    await Image.clearDiskCache();
  },
};
