import {
  BackgroundTaskResult,
  BackgroundTaskStatus,
  getStatusAsync,
  registerTaskAsync,
} from 'expo-background-task';
import { defineTask } from 'expo-task-manager';
import type { BackgroundRefresh } from './backgroundRefresh.types';

const TASK = 'background-refresh';

export const backgroundRefresh: BackgroundRefresh = {
  isDenied: async () => (await getStatusAsync()) === BackgroundTaskStatus.Restricted,
  whenDue: work =>
    defineTask(TASK, async () => {
      await work();
      return BackgroundTaskResult.Success;
    }),
  schedule: minimumInterval => registerTaskAsync(TASK, { minimumInterval }),
};
