/** Meal plans have no flows yet. */
export function* rootPlans() {}
