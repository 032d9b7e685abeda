import { useSend } from '../graphql/useSend';
import { withHook } from '../withHook';
import {
  APPLE_ADS_ATTRIBUTION_MUTATION,
  DYNAMIC_LINK_CLICK_MUTATION,
  NOTIFICATIONS_ENABLED_MUTATION,
} from './usageCatalog';

export const withNotificationsEnabledMutation = withHook(() => ({
  notificationsEnabledMutation: useSend(NOTIFICATIONS_ENABLED_MUTATION),
}));

export const withDynamicLinkClickMutation = withHook(() => ({
  dynamicLinkClickMutation: useSend(DYNAMIC_LINK_CLICK_MUTATION),
}));

export const withAppleAdsAttributionMutation = withHook(() => ({
  appleAdsAttributionMutation: useSend(APPLE_ADS_ATTRIBUTION_MUTATION),
}));
