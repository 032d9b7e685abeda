type Person = { firstName?: string | null; lastName?: string | null };

/** Guests needn't enter a name. */
export const nameOf = (person?: Person | null) => person?.firstName?.trim() || 'Somebody';

/** For choosing between the members of a household, who may have the same first name. */
export const fullNameOf = (person?: Person | null) =>
  [person?.firstName, person?.lastName]
    .map(name => name?.trim())
    .filter(Boolean)
    .join(' ') || 'Somebody';
