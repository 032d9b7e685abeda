import { graphql } from '../graphql/graphql';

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

export const APPLE_ADS_ATTRIBUTION_MUTATION = graphql(`
  mutation appleAdsAttributionMutation(
    $iadAdgroupId: String
    $iadAdgroupName: String
    $iadAttribution: String
    $iadCampaignId: String
    $iadCampaignName: String
    $iadClickDate: String
    $iadConversionDate: String
    $iadConversionType: String
    $iadCountryOrRegion: String
    $iadCreativesetId: String
    $iadCreativesetName: String
    $iadKeyword: String
    $iadKeywordId: String
    $iadKeywordMatchtype: String
    $iadLineitemId: String
    $iadLineitemName: String
    $iadOrgId: String
    $iadOrgName: String
    $iadPurchaseDate: String
  ) {
    appleAdAttributionMutation(
      iadAdgroupId: $iadAdgroupId
      iadAdgroupName: $iadAdgroupName
      iadAttribution: $iadAttribution
      iadCampaignId: $iadCampaignId
      iadCampaignName: $iadCampaignName
      iadClickDate: $iadClickDate
      iadConversionDate: $iadConversionDate
      iadConversionType: $iadConversionType
      iadCountryOrRegion: $iadCountryOrRegion
      iadCreativesetId: $iadCreativesetId
      iadCreativesetName: $iadCreativesetName
      iadKeyword: $iadKeyword
      iadKeywordId: $iadKeywordId
      iadKeywordMatchtype: $iadKeywordMatchtype
      iadLineitemId: $iadLineitemId
      iadLineitemName: $iadLineitemName
      iadOrgId: $iadOrgId
      iadOrgName: $iadOrgName
      iadPurchaseDate: $iadPurchaseDate
    ) {
      success
    }
  }
`);

export const HAS_RATED_APP_QUERY = graphql(`
  query hasRatedAppQuery {
    hasRatedApp
  }
`);
