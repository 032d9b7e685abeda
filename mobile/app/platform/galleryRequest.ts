/** Whether the page was opened to look at the kit. */
export const isGalleryRequested = () => false;
