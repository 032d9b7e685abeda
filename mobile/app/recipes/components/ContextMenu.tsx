/** The menu of a long-pressed recipe card; no screen shows recipes yet. */
export const ContextMenu = () => null;
