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
  // So far, the package only says so in simulators: a phone's answer is always "available".
  isDenied: async () => (await getStatusAsync()) === BackgroundTaskStatus.Restricted,
  whenDue: work =>
    defineTask(TASK, async () => {
      await work();
      return BackgroundTaskResult.Success;
    }),
  schedule: minimumInterval => registerTaskAsync(TASK, { minimumInterval }),
};
