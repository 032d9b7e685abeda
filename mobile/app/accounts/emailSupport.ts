import { logError } from '../core/logging/log';
import { openMailLink } from '../platform/openMailLink';
import { settings } from '../platform/settings';

const SUBJECT = encodeURIComponent('Larderix Support');

export const onEmailLarderix = () => {
  openMailLink(`mailto:${settings.supportEmail}?subject=${SUBJECT}`).catch(logError);
};
