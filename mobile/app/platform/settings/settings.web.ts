import { settingsFor } from './buildSettings';

export const settings = settingsFor(window.location.origin);
