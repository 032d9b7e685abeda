import { settings } from '../platform/settings/settings';
import type { StoreRecord } from './storeConnectionActions';

/**
 * Returns the web site of a store whose orders the device can import, without a slash at the end.
 */
export const siteOf = ({ name }: StoreRecord): string | undefined =>
  settings.storeSites[name ?? ''];
