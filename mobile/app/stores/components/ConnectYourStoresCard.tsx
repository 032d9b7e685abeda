/** Invites the household to connect its stores; no store can be connected yet. */
export const ConnectYourStoresCard = () => null;
