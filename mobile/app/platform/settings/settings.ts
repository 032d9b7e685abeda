import { settingsFor } from './buildSettings';

export const settings = settingsFor('http://localhost:4000');
