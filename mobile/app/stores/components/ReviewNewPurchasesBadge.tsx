/** Leads to imported purchases that wait for a review; none can be imported yet. */
export const ReviewNewPurchasesBadge = () => null;
