import { graphql } from '../../core/data/graphql';

export const FCM_DEVICE_MUTATION = graphql(`
  mutation fcmDeviceMutation(
    $deviceId: String!
    $deviceType: String
    $registrationToken: String!
  ) {
    fcmDeviceMutation(
      deviceId: $deviceId
      deviceType: $deviceType
      registrationToken: $registrationToken
    ) {
      message
      fcmDevice {
        registrationToken
      }
    }
  }
`);
