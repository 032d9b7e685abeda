/** Invites a new household to set up its pantry; the screens that it leads to don't exist yet. */
export const SelectProductsIntroModal = () => null;
