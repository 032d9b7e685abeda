/** Where push messages reach this device; nothing where there are no such messages. */
export type GetPushRegistration = () => Promise<
  { registrationToken: string; deviceType: string | null } | undefined
>;
