export const RECEIVED_HOUSEHOLD_INVIATION = 'RECEIVED_HOUSEHOLD_INVIATION';
export const CONSUMED_HOUSEHOLD_INVIATION = 'CONSUMED_HOUSEHOLD_INVIATION';

export const receivedHouseholdInvitation = (householdId: string) =>
  ({ type: RECEIVED_HOUSEHOLD_INVIATION, payload: householdId }) as const;

export const consumedHouseholdInvitation = () => ({ type: CONSUMED_HOUSEHOLD_INVIATION }) as const;
