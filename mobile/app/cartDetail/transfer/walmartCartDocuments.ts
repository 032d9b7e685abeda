// Walmart's own pages send these two GraphQL documents. They are complete copies, because the site
// may refuse other requests. Only the cart's id and branch are used.

type Names = {
  /** Distinguishes the fragments of the two documents. */
  prefix?: string;
  /** A directive for the detailed fields. */
  ifDetailed?: string;
};

const cartFields = ({ prefix = '', ifDetailed = '' }: Names) => `
  id
  checkoutable
  customer { id isGuest }
  addressMode
  lineItems ${ifDetailed} {
    id
    quantity
    quantityString
    quantityLabel
    createdDateTime
    displayAddOnServices
    isPreOrder
    product { id usItemId offerId name salesUnit sellerId sellerName imageInfo { thumbnailUrl } }
    priceInfo {
      itemPrice { ...${prefix}lineItemPriceInfoFragment }
      linePrice { ...${prefix}lineItemPriceInfoFragment }
      wasPrice { ...${prefix}lineItemPriceInfoFragment }
    }
    wirelessPlan { planId postPaidPlan { ...${prefix}postpaidPlanDetailsFragment } }
    fulfillmentPreference
  }
  fulfillment {
    intent
    accessPoint { ...${prefix}accessPointFragment }
    reservation { ...${prefix}reservationFragment }
    storeId
    displayStoreSnackBarMessage
    homepageBookslotDetails { title subTitle expiryText expiryTime slotExpiryText }
    deliveryAddress { addressLineOne addressLineTwo city state postalCode }
    fulfillmentItemGroups ${ifDetailed} {
      __typename
      ... on FCGroup { defaultMode collapsedItemIds fulfillmentSwitchInfo {
        fulfillmentType
        partialItemIds @include(if: $includePartialFulfillmentSwitching)
      } }
      ... on SCGroup { defaultMode collapsedItemIds fulfillmentSwitchInfo {
        fulfillmentType
        partialItemIds @include(if: $includePartialFulfillmentSwitching)
      } }
    }
    suggestedSlotAvailability ${ifDetailed} {
      isPickupAvailable
      isDeliveryAvailable
      nextPickupSlot { startTime endTime }
      nextDeliverySlot { startTime endTime }
    }
  }
  priceDetails ${ifDetailed} {
    subTotal { ...${prefix}priceTotalFields }
    fees { ...${prefix}priceTotalFields }
    taxTotal { ...${prefix}priceTotalFields }
    grandTotal { ...${prefix}priceTotalFields }
    belowMinimumFee { ...${prefix}priceTotalFields }
    minimumThreshold { value displayValue }
    ${prefix ? '' : 'balanceToMinimumThreshold { value displayValue }'}
  }
  affirm ${ifDetailed} {
    isMixedPromotionCart
    message { description termsFlag imageUrl monthlyPayment termLength }
    nonAffirmGroup { ...nonAffirmGroupFields }
  }
  migrationLineItems ${ifDetailed} { quantity quantityLabel quantityString accessibilityQuantityLabel offerId usItemId productName }
  checkoutableErrors { code shouldDisableCheckout itemIds upstreamErrors { offerId upstreamErrorCode } }
  checkoutableWarnings ${ifDetailed} { code itemIds }
  operationalErrors { offerId itemId requestedQuantity adjustedQuantity code upstreamErrorCode }
  cartCustomerContext { ...cartCustomerContextFragment }`;

const priceInfo = ({ prefix = '' }: Names) => `
fragment ${prefix}lineItemPriceInfoFragment on Price { displayValue value }`;

const plans = ({ prefix = '' }: Names) => `
fragment ${prefix}postpaidPlanDetailsFragment on PostPaidPlan {
  espOrderSummaryId
  espOrderId
  warpOrderId
  devicePayment { ...${prefix}postpaidPlanPriceFragment }
  devicePlan { price { ...${prefix}postpaidPlanPriceFragment } frequency duration annualPercentageRate }
  deviceDataPlan { ...${prefix}deviceDataPlanFragment }
}
fragment ${prefix}deviceDataPlanFragment on DeviceDataPlan {
  carrierName
  planType
  expiryTime
  activationFee { ...${prefix}postpaidPlanPriceFragment }
  planDetails { price { ...${prefix}postpaidPlanPriceFragment } frequency name }
  agreements { ...${prefix}agreementFragment }
}
fragment ${prefix}postpaidPlanPriceFragment on PriceDetailRow { key label displayValue value strikeOutDisplayValue strikeOutValue info { title message } }
fragment ${prefix}agreementFragment on CarrierAgreement { name type format value docTitle label }`;

const totals = ({ prefix = '' }: Names) => `
fragment ${prefix}priceTotalFields on PriceDetailRow { label displayValue value key strikeOutDisplayValue strikeOutValue }`;

const places = ({ prefix = '' }: Names) => `
fragment ${prefix}accessPointFragment on AccessPoint {
  id
  assortmentStoreId
  name
  nodeAccessType
  accessType
  fulfillmentType
  fulfillmentOption
  displayName
  timeZone
  address { addressLineOne addressLineTwo postalCode city state phone }
}
fragment ${prefix}reservationFragment on Reservation {
  expiryTime
  isUnscheduled
  expired
  showSlotExpiredError
  reservedSlot {
    __typename
    ... on RegularSlot {
      id
      nodeAccessType
      accessPointId
      fulfillmentOption
      fulfillmentType
      startTime
      endTime
      available
      price { total { displayValue value } }
    }
  }
}`;

const SHARED = `
fragment nonAffirmGroupFields on NonAffirmGroup { label itemCount itemIds collapsedItemIds }
fragment cartCustomerContextFragment on CartCustomerContext {
  isMembershipOptedIn
  isEligibleForFreeTrial
  membershipData { isActiveMember isPaidMember }
  paymentData { hasCreditCard hasCapOne hasDSCard hasEBT isCapOneLinked showCapOneBanner }
}`;

const MERGE: Names = { prefix: 'merge_', ifDetailed: '@include(if: $detailed)' };

/** Adds the products from before the sign-in to the user's own cart, and returns that cart. */
export const MERGE_CART = `mutation MergeAndGetCart($input: MergeAndGetCartInput!, $detailed: Boolean!, $includePartialFulfillmentSwitching: Boolean! = false) {
  mergeAndGetCart(input: $input) {${cartFields(MERGE)}
  }
}${priceInfo(MERGE)}${plans(MERGE)}${totals(MERGE)}${places(MERGE)}${SHARED}`;

/** Sets whether the order is picked up or delivered, and from which branch. */
export const SET_FULFILLMENT = `mutation setFulfillment($input: SetFulfillmentInput!, $includePartialFulfillmentSwitching: Boolean! = false) {
  setFulfillment(input: $input) { ...CartFragment }
}
fragment CartFragment on Cart {${cartFields({})}
  cartGiftingDetails { isGiftOrder hasGiftEligibleItem isAddressRequired giftMessageDetails { giftingMessage recipientName senderName } }
}${plans({})}${totals({})}${priceInfo({})}${places({})}${SHARED}`;
