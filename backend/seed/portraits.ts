import { all, changeRow } from '../core/database/database.ts';
import { fileNameOf } from '../products/foodPictures.ts';

/** Returns the picture of somebody who comes with the demonstration. */
export const portraitOf = (firstName: string) =>
  `/static/portraits/${fileNameOf(firstName.toLowerCase())}.webp`;

/** Earlier versions showed them by an emoji, which ends at the chin. */
export function drawPortraits() {
  const people = all<{ id: number; firstName: string }>`
    SELECT id, firstName FROM users WHERE profilePictureUrl LIKE '/static/emoji/%'`;
  for (const { id, firstName } of people) {
    changeRow('users', id, { profilePictureUrl: portraitOf(firstName) });
  }
}
