import { readFileSync } from 'node:fs';
import { userById } from '../accounts/accounts.ts';
import { changed } from '../core/changes/events.ts';
import { addRow, all, one, run, transaction } from '../core/database/database.ts';
import { named } from '../core/database/sql.ts';
import { MEGABYTE } from '../core/diskSpace.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { concurrencyLimit } from '../core/limits/concurrencyLimit.ts';
import { networkConcurrencyLimit } from '../core/limits/networkConcurrencyLimit.ts';
import { fairQueue } from '../core/processes/fairQueue.ts';
import { NotStarted, runInProcess } from '../core/processes/runInProcess.ts';
import { refuse } from '../core/refusals/errors.ts';
import { senderOf } from '../core/web/pictureQuota.ts';
import { type Fetched, fetchPublic, webAddress } from '../core/web/publicAddress.ts';
import { staticPictureAt } from '../core/web/staticPictures.ts';
import { keepPictureFor } from '../core/web/storedPictures.ts';
import { MOST_BYTES_OF_PICTURE } from '../core/web/uploads.ts';
import { wordsOf } from '../foods/whichFood.ts';
import { queueMessage } from '../messages/queue.ts';
import { ANSWERS } from '../schema/answers.ts';
import { announceImport } from './announceImport.ts';
import { alsoCalled } from './classification.ts';
import { collectImport } from './collections.ts';
import type { PageRecipe } from './pageRecipe.ts';
import { knownRecipe, ofHousehold } from './recipeAccess.ts';
import { recipeChanged } from './recipeFacts.ts';
import { replaceLines, replaceSteps } from './recipeText.ts';
import type { Recipe } from './tables.ts';

const MOST_BYTES_OF_PAGE = 5 * MEGABYTE;

/**
 * A page on this server with which the import can be tried. It is the only address in the server's
 * own network that the import reads.
 */
const SAMPLE = '/static/samples/cherry-pie.html';

const isOwn = (address: URL, origin: string) => address.host === URL.parse(origin)?.host;

const inPages = runInProcess<typeof import('./pageRecipe.ts')>(
  new URL('./pageRecipe.ts', import.meta.url),
  { seconds: 20, megabytes: 400 },
)();

const readingPages = fairQueue(4);

const samplePage = (address: URL) => ({
  address,
  contentType: 'text/html; charset=utf-8',
  body: readFileSync(new URL(`..${SAMPLE}`, import.meta.url)),
});

async function fetchPage(typed: URL, { origin }: Context) {
  const isSample = isOwn(typed, origin) && typed.pathname === SAMPLE;
  return isSample ? samplePage(typed) : fetchPublic(typed, MOST_BYTES_OF_PAGE);
}

type PageReader = 'recipeInPage' | 'recipeInWholePage';

/** Returns the recipe, or what `otherwise` returns if the page can't be read. */
const readPage = <Otherwise>(
  reader: PageReader,
  { body, contentType, address }: Fetched,
  otherwise: () => Otherwise,
) =>
  inPages(reader, body, contentType, address.href).catch(error => {
    console.error(error);
    if (error instanceof NotStarted) throw error;
    return otherwise();
  });

async function recipeOn(page: Fetched) {
  const recipe = await readPage('recipeInPage', page, () => refuse(ANSWERS.unreadablePage));
  if (!recipe?.mayLackIngredients) return recipe;
  return readPage('recipeInWholePage', page, () => (recipe.ingredients ? recipe : null));
}

const copying = fairQueue(5);

/** Copies a picture to this server and returns its path. */
async function copyPicture(link: string | null, context: Context) {
  const address = link && URL.parse(link);
  if (!address) return null;
  if (isOwn(address, context.origin)) return staticPictureAt(address);
  try {
    const { body } = await copying(senderOf(context), () =>
      fetchPublic(address, MOST_BYTES_OF_PICTURE),
    );
    return await keepPictureFor(context, body);
  } catch {
    // The recipe is imported even if its picture can't be.
    return null;
  }
}

/**
 * Finds a course or a cuisine by its label or another word for it, because pages write "Dinner" or
 * "Side Dish".
 */
function idNamed(table: 'courses' | 'cuisines', names: string[]) {
  const labels = all<{ id: number; name: string }>`
    SELECT id, name FROM ${named(table)} ORDER BY id`;
  const key = (text: string) => ` ${wordsOf(text).join(' ')} `;
  const idWhere = (textOf: (label: string) => string) =>
    names
      .map(name => labels.find(label => key(textOf(label.name)).includes(key(name))))
      .find(Boolean)?.id;
  return idWhere(label => label) ?? idWhere(alsoCalled);
}

/** What newsletters, search engines and social networks add to the links on their pages. */
const TRACKING =
  /^(?:utm_\w+|(?:fb|g|d|tt|tw|y)clid|msclkid|[gw]braid|gad_\w+|srsltid|epik|igsh(?:id)?|mc_[ce]id|_hs\w+|mkt_tok|_gl)$/i;

/** Returns the address without parameters that only tell where the link was found. */
function withoutTracking(address: URL) {
  const plain = new URL(address);
  plain.hash = '';
  for (const name of [...plain.searchParams.keys()]) {
    if (TRACKING.test(name)) plain.searchParams.delete(name);
  }
  return plain.href;
}

/**
 * Returns the household's copy of a recipe that was imported earlier. It is added to the collection
 * of imported recipes again.
 */
function takeKnown(user: User, sourceUrl: string) {
  const recipe = one<Recipe>`
    SELECT * FROM recipes
    WHERE sourceUrl = ${sourceUrl} AND importType = 'URL' AND ${ofHousehold(user.householdId)}`;
  if (!recipe) return undefined;
  collectImport(user, recipe.id);
  changed(user.householdId, 'collections');
  return { recipe, created: false };
}

function addImport(user: User, sourceUrl: string, page: PageRecipe) {
  const { ingredients, directions, courses, cuisines, ...details } = page;
  const { prepTimeSeconds, cookTimeSeconds, timeSeconds } = details;
  return transaction(() => {
    const id = addRow('recipes', {
      ...details,
      timeSeconds: timeSeconds ?? ((prepTimeSeconds ?? 0) + (cookTimeSeconds ?? 0) || null),
      publisherUrl: new URL(sourceUrl).origin,
      sourceUrl,
      courseId: idNamed('courses', courses),
      cuisineId: idNamed('cuisines', cuisines),
      importType: 'URL',
      loading: true,
      publishedById: user.id,
    });
    replaceLines(id, ingredients);
    if (directions) replaceSteps(id, directions);
    recipeChanged(id);
    collectImport(user, id);
    return id;
  });
}

/** The picture is copied later, so that the user needn't wait for it. */
async function finishImport(context: Context, id: number, imageUrl: string | null) {
  const copied = await copyPicture(imageUrl, context);
  // Somebody may have added a picture of their own while the page's was on its way.
  run`
    UPDATE recipes SET imageFile = coalesce(imageFile, ${copied}), loading = FALSE WHERE id = ${id}`;
  // Meanwhile, the user may have moved to another household, or signed out.
  const user = userById(context.requireUser().id);
  if (!user) return;
  queueMessage(user.id, 'RECIPE_IMPORT_COMPLETE', String(id));
  announceImport(user, id, false);
}

async function importRecipe(context: Context, typed: string) {
  const address = webAddress(typed) ?? refuse(ANSWERS.noWebAddress);
  const known = takeKnown(context.requireUser(), withoutTracking(address));
  if (known) return known;

  const page = await fetchPage(address, context);
  const found = await readingPages(senderOf(context), () => recipeOn(page));
  if (!found) return refuse(ANSWERS.noRecipeOnPage);
  // Phones only open https addresses. Most others redirect to one.
  const sourceUrl = withoutTracking(page.address);
  const user = context.renewUser();
  // The recipe may have been imported by a second tap while this request was waiting.
  const meanwhile = takeKnown(user, sourceUrl);
  if (meanwhile) return meanwhile;

  const id = addImport(user, sourceUrl, found);
  announceImport(user, id, true);
  finishImport(context, id, found.imageUrl).catch(error => console.error(error));
  return { recipe: knownRecipe(user, id), created: true };
}

/**
 * Call this when the server starts: it had stopped while it was importing these recipes. They are
 * complete except for their pictures.
 */
export const endInterruptedImports = () => run`UPDATE recipes SET loading = 0 WHERE loading`;

const imports = concurrencyLimit(5);
/** Pages are kept in memory until it is their turn to be read. */
const importsOfNetworks = networkConcurrencyLimit(20);

const WAIT = 'Please wait until other recipes have been imported';

export const importResolvers = defineResolvers({
  Mutation: {
    async importRecipe(_, { sourceUrl }, context) {
      const user = String(context.requireUser().id);
      if (!imports.start(user)) refuse(WAIT);
      const endInNetwork = importsOfNetworks.start(context);
      try {
        return endInNetwork ? await importRecipe(context, sourceUrl ?? '') : refuse(WAIT);
      } finally {
        endInNetwork?.();
        imports.end(user);
      }
    },
  },
});
