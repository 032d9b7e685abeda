import type { OpenApplicationSettings } from './systemSettings.types';

export const openApplicationSettings: OpenApplicationSettings = async () => false;
