import { Image } from 'expo-image';
import { Platform } from 'react-native';
import { getMaxMemory, getUsedMemory } from 'react-native-device-info';
import type { Memory } from './memory.types';

export const memory: Memory = {
  usage: async () => {
    if (Platform.OS !== 'android') return undefined;
    const [largest, used] = await Promise.all([getMaxMemory(), getUsedMemory()]);
    return { largest, used };
  },
  emptyImageCaches: async () => {
    await Image.clearMemoryCache();
    await Image.clearDiskCache();
  },
};
