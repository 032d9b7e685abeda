import { graphql } from '../data/graphql';

export const LOCATION_QUERY = graphql(`
  query locationQuery {
    location {
      zipCode
      latitude
      longitude
    }
  }
`);

export const LOCATION_MUTATION = graphql(`
  mutation locationMutation(
    $zipCode: String
    $ipAddress: String
    $timeZone: String
    $createCartsSync: Boolean
  ) {
    locationMutation(
      zipCode: $zipCode
      ipAddress: $ipAddress
      timeZone: $timeZone
      createCartsSync: $createCartsSync
    ) {
      success
      message
    }
  }
`);

export const DELIVERY_ADDRESSES_QUERY = graphql(`
  query deliveryAddressesQuery {
    deliveryAddresses {
      edges {
        node {
          id
          addressLine1
          addressLine2
          city
          state
          instructions
          zipCode {
            id
            zipCode
          }
        }
      }
    }
  }
`);

export const SAVE_USER_DELIVERY_ADDRESS_MUTATION = graphql(`
  mutation saveUserDeliveryAddressMutation(
    $addressLine1: String!
    $addressLine2: String!
    $city: String!
    $state: String!
    $zipCode: String!
    $instructions: String!
    $addressId: ID
  ) {
    saveUserDeliveryAddress(
      addressLine1: $addressLine1
      addressLine2: $addressLine2
      city: $city
      state: $state
      zipCode: $zipCode
      instructions: $instructions
      addressId: $addressId
    ) {
      ok
      message
    }
  }
`);
