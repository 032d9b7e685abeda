/** Tells of store connections that need attention; no store can be connected yet. */
export const StoreConnectionStatusBadge = () => null;
