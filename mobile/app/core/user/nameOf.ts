type Person = { firstName?: string | null };

/** Guests needn't enter a name. */
export const nameOf = (person?: Person | null) => person?.firstName?.trim() || 'Somebody';
