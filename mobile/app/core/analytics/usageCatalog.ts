import { graphql } from '../data/graphql';

export const NOTIFICATIONS_ENABLED_MUTATION = graphql(`
  mutation notificationsEnabledMutation($enabled: Boolean) {
    notificationsEnabledMutation(enabled: $enabled) {
      success
    }
  }
`);

export const OPEN_NOTIFICATION_MUTATION = graphql(`
  mutation OpenNotificationMutation($messageToUserId: ID) {
    openNotificationMutation(messageToUserId: $messageToUserId) {
      success
    }
  }
`);

export const DYNAMIC_LINK_CLICK_MUTATION = graphql(`
  mutation dynamicLinkClickMutation($rawUrl: String) {
    dynamicLinkClickMutation(rawUrl: $rawUrl) {
      success
      message
    }
  }
`);

export const HAS_RATED_APP_QUERY = graphql(`
  query hasRatedAppQuery {
    hasRatedApp
  }
`);
