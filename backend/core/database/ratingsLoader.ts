import { childLoader } from './loaders.ts';
import { sql } from './sql.ts';

type Ratings = { average: number | null; ratings: number };

/** Returns the average rating and the number of ratings of a product, a recipe or a plan. */
export function ratingsLoader(subjectType: 'PRODUCT' | 'RECIPE' | 'PLAN') {
  const load = childLoader<Ratings>(
    ids => sql`
      SELECT subjectId AS ownerId, round(avg(ratingScore), 1) AS average, count(*) AS ratings
      FROM ratings WHERE subjectType = ${subjectType} AND subjectId IN ${ids}
      GROUP BY subjectId`,
  );
  return async (id: number) => (await load(id))[0] ?? { average: null, ratings: 0 };
}
