import type { ComponentType } from 'react';
import { graphql } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';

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

const useRegisterDevice = () => useSend(FCM_DEVICE_MUTATION);

export type WithDeviceMutation = { fcmDeviceMutation: ReturnType<typeof useRegisterDevice> };

export function withDeviceMutation<Props extends WithDeviceMutation>(Screen: ComponentType<Props>) {
  return function RegisterDevice(props: Omit<Props, keyof WithDeviceMutation>) {
    return <Screen {...(props as Props)} fcmDeviceMutation={useRegisterDevice()} />;
  };
}
