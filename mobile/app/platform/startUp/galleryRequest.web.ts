export const isGalleryRequested = () => new URLSearchParams(window.location.search).has('gallery');
