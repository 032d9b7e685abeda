import type { SystemSettings } from './systemSettings.types';

export const hasApplicationSettings: SystemSettings['hasApplicationSettings'] = false;

export const openApplicationSettings: SystemSettings['openApplicationSettings'] = async () => {};
