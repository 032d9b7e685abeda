import type { LastingPicture } from './lastingPicture.types';

/** Photos are files here. */
export const lastingPicture: LastingPicture = async picture => picture;
