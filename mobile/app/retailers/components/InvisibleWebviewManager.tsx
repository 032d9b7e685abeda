/** Holds the retailers' hidden pages; none is used yet. */
export const InvisibleWebviewManager = () => null;
