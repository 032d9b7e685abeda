/** Whether the page was opened with `?gallery`, which shows all components. */
export const isGalleryRequested = () => false;
