import { RefreshControl as PhoneRefreshControl } from 'react-native';
import type { RefreshControlType } from './RefreshControl.types';

export const RefreshControl = PhoneRefreshControl as RefreshControlType;
