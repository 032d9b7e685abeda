import assert from 'node:assert/strict';
import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import http from 'node:http';
import https from 'node:https';
import { syncBuiltinESMExports } from 'node:module';
import type { AddressInfo } from 'node:net';
import { type TestContext, test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { one, run } from '../core/database/database.ts';
import { address, ask, device, newGuest, signIn } from '../core/testing/testing.ts';
import { fetchPublic, webAddress } from '../core/web/publicAddress.ts';
import { isPublic } from '../core/web/publicHosts.ts';
import { markedPath } from '../core/web/staticPictures.ts';

const nora = await signIn('Nora');

type Imported = {
  success: boolean;
  message: string | null;
  created: boolean | null;
  recipe: { id: string; title: string; loading: boolean } | null;
};
const importFrom = async (sourceUrl: string, token = nora) =>
  (
    await ask<{ importRecipe: Imported }>(
      token,
      `mutation ($sourceUrl: String) { importRecipe(sourceUrl: $sourceUrl) {
        success message created recipe { id title loading }
      } }`,
      { sourceUrl },
    )
  ).data.importRecipe;

test('a web page’s recipe is imported once, into the household’s own collection', async () => {
  const { socket } = await device(await signIn('Sam'));
  const heard: { payload_type: string; loading?: boolean }[] = [];
  socket.on('message', text => heard.push(JSON.parse(String(text))));

  const page = `${address}/static/samples/cherry-pie.html`;
  const first = await importFrom(`${page}?utm_source=friend#top`);
  assert.deepEqual(
    [first.success, first.created, first.recipe?.title],
    [true, true, 'Old-Fashioned Cherry Pie'],
  );
  while (!heard.some(({ loading }) => loading === false)) await once(socket, 'message');
  assert.deepEqual(
    heard
      .filter(({ payload_type }) => payload_type === 'import_recipe')
      .map(({ loading }) => loading),
    [true, false],
  );

  const again = await importFrom(`${page}?srsltid=AfmBOo&epik=dj0y&gclid=1`);
  assert.deepEqual(
    [again.created, again.recipe?.id, again.recipe?.loading],
    [false, first.recipe?.id, false],
  );

  const { data } = await ask(
    nora,
    `{ recipe(id: ${first.recipe?.id}) {
      published importType servings timeString imageFile publisher ingredientCount directionCount
      classifiedCourse { name } classifiedCuisine { name }
    } }`,
  );
  assert.deepEqual(data, {
    recipe: {
      published: false,
      importType: 'URL',
      servings: 8,
      timeString: '1 hr 35 min',
      imageFile: markedPath('recipes/cherry-pie.webp'),
      publisher: 'The Sample Kitchen',
      // Water isn't counted.
      ingredientCount: 8,
      directionCount: 4,
      classifiedCourse: { name: 'Desserts' },
      classifiedCuisine: { name: 'American' },
    },
  });

  const search = async () => {
    const { data } = await ask<{ userRecipes: { edges: { node: { id: string } }[] } }>(
      nora,
      '{ userRecipes(searchTerm: "old-fashioned cherry pie") { edges { node { id } } } }',
    );
    return data.userRecipes.edges.map(({ node }) => node.id);
  };
  assert.deepEqual(await search(), [first.recipe?.id]);

  const readImported = async () => {
    const { data: own } = await ask<{
      householdRecipeCollections: {
        edges: { node: { id: string; name: string; recipeCount: number } }[];
      };
    }>(nora, '{ householdRecipeCollections { edges { node { id name recipeCount } } } }');
    const { edges } = own.householdRecipeCollections;
    return edges.map(({ node }) => node).find(({ name }) => name === 'Imported');
  };
  const imported = await readImported();
  assert.equal(imported?.recipeCount, 1);

  // Any member can delete the import, but the recipe stays with the one who brought it.
  const sam = await signIn('Sam');
  const readImportId = async (token: string) =>
    (
      await ask<{ recipe: { recipeImportId: string | null } | null }>(
        token,
        `{ recipe(id: ${first.recipe?.id}) { recipeImportId } }`,
      )
    ).data.recipe?.recipeImportId;
  assert.equal(await readImportId(sam), first.recipe?.id);
  await ask(sam, `mutation { deleteRecipeImport(recipeId: ${first.recipe?.id}) { success } }`);
  assert.equal((await readImported())?.recipeCount, 0);
  assert.deepEqual(await search(), []);
  assert.equal(await readImportId(nora), null);
  await importFrom(page);
  assert.equal((await readImported())?.recipeCount, 1);
});

test('who imports a recipe while no page can be read is asked to try again', async () => {
  const { execPath } = process;
  process.execPath = '/missing';
  const { errors } = await ask(
    await newGuest(),
    `mutation { importRecipe(sourceUrl: "${address}/static/samples/cherry-pie.html") { created } }`,
  );
  process.execPath = execPath;
  assert.match(errors?.[0].message ?? '', /Please try again in some minutes/);
});

const PIE = readFileSync(new URL('../static/samples/cherry-pie.html', import.meta.url), 'utf8');

/** Answers all requests of this server to others, until the returned function is called. */
async function playTheWeb(t: TestContext, answer: http.RequestListener) {
  const site = http.createServer(answer);
  await once(site.listen(0), 'listening');
  t.after(() => site.close());
  const { port } = site.address() as AddressInfo;
  const request = http.request;
  for (const module of [http, https]) {
    t.mock.method(module, 'request', ({ pathname }: URL) =>
      request({ port, path: pathname, agent: false }),
    );
  }
  syncBuiltinESMExports();
  return () => {
    t.mock.restoreAll();
    syncBuiltinESMExports();
  };
}

test('the address at which a page was finally read is kept', async t => {
  const end = await playTheWeb(t, ({ url }, response) => {
    if (url === '/pie') response.end(PIE);
    else response.writeHead(301, { location: 'https://pies.example/pie?utm_source=old' }).end();
  });
  const first = await importFrom('http://pies.example/old');
  const again = await importFrom('http://pies.example/old');
  end();

  const { data } = await ask<{ recipe: { sourceUrl: string } }>(
    nora,
    `{ recipe(id: ${first.recipe?.id}) { sourceUrl } }`,
  );
  assert.equal(data.recipe.sourceUrl, 'https://pies.example/pie');
  assert.deepEqual([again.created, again.recipe?.id], [false, first.recipe?.id]);
});

test('a picture that somebody has added stays when that of the page arrives later', async t => {
  const html = PIE.replace('/static/recipes/cherry-pie.webp', 'https://slow.example/pie.jpg');
  const pictureAskedFor = Promise.withResolvers<http.ServerResponse>();
  const end = await playTheWeb(t, ({ url }, response) => {
    if (url === '/slow') response.end(html);
    else pictureAskedFor.resolve(response);
  });
  const { recipe } = await importFrom('https://pies.example/slow');
  const slowPicture = await pictureAskedFor.promise;
  end();
  const own = '/files/own';
  run`UPDATE recipes SET imageFile = ${own} WHERE id = ${Number(recipe?.id)}`;
  slowPicture.writeHead(404).end();
  const read = () =>
    one<{ imageFile: string; loading: number }>(
      'SELECT imageFile, loading FROM recipes WHERE id = ?',
      Number(recipe?.id),
    );
  while (read()?.loading) await wait(10);
  assert.equal(read()?.imageFile, own);
});

test('a recipe that is imported during a move arrives in the new household', async () => {
  const token = await newGuest();
  const importing = importFrom(`${address}/static/samples/cherry-pie.html`, token);
  await ask(token, 'mutation { leaveHouseholdMutation { message } }');
  assert.equal((await importing).success, true);
  const { data: own } = await ask(
    token,
    '{ householdRecipeCollections { edges { node { name recipeCount } } } }',
  );
  const imported = { node: { name: 'Imported', recipeCount: 1 } };
  assert.deepEqual(own, { householdRecipeCollections: { edges: [imported] } });
});

test('addresses in the server’s own network aren’t read, in whatever form they are written', async () => {
  const inside = http.createServer((_, response) => response.end('secret')).listen(0);
  await once(inside, 'listening');
  const { port } = inside.address() as AddressInfo;
  for (const host of [
    '127.0.0.1',
    'localhost',
    '[::1]',
    '2130706433',
    '0x7f.1',
    '[::ffff:127.0.0.1]',
  ]) {
    const started = webAddress(`http://${host}:${port}/`) as URL;
    await assert.rejects(fetchPublic(started, 1000), /can’t be read/, host);
  }
  inside.close();

  for (const typed of [
    'file:///etc/passwd',
    `${address}/graphql`,
    'ftp://example.com/pie',
    'pie',
  ]) {
    const { success, recipe } = await importFrom(typed);
    assert.deepEqual([success, recipe], [false, null], typed);
  }
  const open = ['8.8.8.8', '2606:4700::1111'];
  const closed = [
    '10.1.2.3',
    '172.31.0.1',
    '169.254.169.254',
    '100.64.0.1',
    '168.63.129.16',
    'fd00::1',
    'fe80::1',
    '64:ff9b::a00:1',
    '2002:a00:1::',
  ];
  assert.deepEqual([...open, ...closed].filter(isPublic), open);
});
