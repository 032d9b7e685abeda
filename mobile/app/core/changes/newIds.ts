import { randomUUID } from '../../platform/storage/randomUUID';

const NEW = 'new ';

/** Returns the id of a new record until the back end has given it one. */
export const newId = () => `${NEW}${randomUUID()}`;
export const isSaved = (id: string) => !id.startsWith(NEW);
