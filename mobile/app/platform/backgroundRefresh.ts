import { BackgroundTaskStatus, getStatusAsync } from 'expo-background-task';
import type { BackgroundRefresh } from './backgroundRefresh.types';

export const backgroundRefresh: BackgroundRefresh = {
  isDenied: async () => (await getStatusAsync()) === BackgroundTaskStatus.Restricted,
};
