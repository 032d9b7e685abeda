import type { GetPushRegistration } from './pushRegistration.types';

export const getPushRegistration: GetPushRegistration = async () => undefined;
