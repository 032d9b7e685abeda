export const RECEIVED_HOUSEHOLD_INVIATION = 'RECEIVED_HOUSEHOLD_INVIATION';
export const CONSUMED_HOUSEHOLD_INVIATION = 'CONSUMED_HOUSEHOLD_INVIATION';
export const CHANGE_HOUSEHOLD_REQUEST = 'CHANGE_HOUSEHOLD_REQUEST';

export const receivedHouseholdInvitation = (householdId: string) =>
  ({ type: RECEIVED_HOUSEHOLD_INVIATION, payload: householdId }) as const;

export const consumedHouseholdInvitation = () => ({ type: CONSUMED_HOUSEHOLD_INVIATION }) as const;

export const changeHouseholdRequest = (changing: boolean) =>
  ({ type: CHANGE_HOUSEHOLD_REQUEST, payload: changing }) as const;
