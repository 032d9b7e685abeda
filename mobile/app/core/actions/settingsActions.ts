import { UPDATE_NOTIFICATIONS_ENABLED } from './actionTypes';

export const updateNotificationsEnabled = () => ({ type: UPDATE_NOTIFICATIONS_ENABLED }) as const;
