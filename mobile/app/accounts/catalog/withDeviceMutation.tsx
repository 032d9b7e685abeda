import { graphql } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';

const FCM_DEVICE_MUTATION = graphql(`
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

const useRegisterDevice = () => ({ fcmDeviceMutation: useSend(FCM_DEVICE_MUTATION) });
export type WithDeviceMutation = ReturnType<typeof useRegisterDevice>;
export const withDeviceMutation = withHook(useRegisterDevice);
