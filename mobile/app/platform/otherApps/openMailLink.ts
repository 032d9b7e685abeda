import { Linking } from 'react-native';
import type { OpenMailLink } from './openMailLink.types';

export const openMailLink: OpenMailLink = link => Linking.openURL(link);
