import { Linking } from 'react-native';
import { logError } from '../core/logging/log';
import { settings } from '../platform/settings';

const SUBJECT = encodeURIComponent('Larderix Support');

/** Opens a new message to the support in the user's e-mail application. */
export const onEmailLarderix = () => {
  Linking.openURL(`mailto:${settings.supportEmail}?subject=${SUBJECT}`).catch(logError);
};
