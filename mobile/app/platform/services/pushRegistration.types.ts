/**
 * Returns the address to which push notifications for this device are sent, or undefined if there
 * is none.
 */
export type GetPushRegistration = () => Promise<
  { registrationToken: string; deviceType: string | null } | undefined
>;
