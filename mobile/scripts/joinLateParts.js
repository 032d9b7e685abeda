const { basename, dirname } = require('node:path');

/** Whoever isn't signed in may need the other parts. */
const isForUsers = ({ path }) => !/app\/(accounts|components|core|platform|startUp)\//.test(path);

const nameOf = ({ path }) => basename(path).replace(/\..*/, '');

const areNamedIn = names => part => names.includes(nameOf(part));

/** A part with a new name would be loaded late without a word. */
function expectParts(names, parts) {
  const missed = names.filter(name => !parts.some(part => nameOf(part) === name));
  if (missed.length === 0) return;
  throw new Error(`No part that is loaded later has these names of metro.config.js: ${missed}`);
}

/** Makes the build put `other` into the same file as `module`, by naming it as one of its needs. */
function loadWith(module, other) {
  const dependency = {
    absolutePath: other.path,
    data: { name: other.path, data: { asyncType: null, locs: [] } },
  };
  if (module !== other) module.dependencies.set(`together with ${other.path}`, dependency);
}

function loadInTurn(list) {
  for (const [position, module] of list.slice(1).entries()) loadWith(list[position], module);
}

const isOwn = ({ path }) => !/node_modules/.test(path);

/** Reads which of the application's own modules are parts that are loaded later. */
function read({ dependencies, entryPoints }) {
  const own = [...dependencies.values()].filter(isOwn);
  const needs = (module, isLater) =>
    [...module.dependencies.values()].flatMap(({ absolutePath, data }) =>
      !!data.data.asyncType === isLater ? (dependencies.get(absolutePath) ?? []) : [],
    );
  const allNeededBy = parts => {
    const found = new Set(parts);
    for (const module of found) for (const needed of needs(module, false)) found.add(needed);
    return found;
  };
  return {
    entry: [...entryPoints].flatMap(path => dependencies.get(path) ?? []),
    parts: [...new Set(own.flatMap(module => needs(module, true).filter(isOwn)))],
    allNeededBy,
  };
}

/** Returns the screens of a folder as one group, and every other part as a group of its own. */
const inGroups = (parts, { isToSignIn, isPressedFirst }) =>
  Object.values(
    Object.groupBy(parts, part => {
      if (isToSignIn(part)) return 'sign-in';
      const isScreen = basename(dirname(part.path)) === 'screens' && !isPressedFirst(part);
      return isScreen ? dirname(part.path) : part.path;
    }),
  );

/** Returns the modules that are in several of the sets. */
function inSeveral(sets) {
  const uses = new Map();
  for (const module of sets.flatMap(set => [...set])) uses.set(module, (uses.get(module) ?? 0) + 1);
  return new Set([...uses.keys()].filter(module => uses.get(module) > 1));
}

/**
 * The browser's build makes a file of each part that is loaded later, and one more for every group
 * of parts that share something: with a part for each screen there would be hundreds. This joins
 * the screens of a folder into one file, and what several parts share into three. Whoever signs in
 * waits only for the first of them, `partsToSignIn` and what they share with others; the second has
 * what `partsPressedFirst` share, which people press as soon as they see the first screen. Only
 * what is loaded together changes: nothing runs earlier.
 * Returns the paths of what the start of a session loads after the entry file.
 */
module.exports = (
  graph,
  { partsOfTheStart, partsOfEachSession, partsToSignIn, partsPressedFirst },
) => {
  const { entry, parts, allNeededBy } = read(graph);
  expectParts(
    [...partsOfTheStart, ...partsOfEachSession, ...partsToSignIn, ...partsPressedFirst],
    parts,
  );
  const isToSignIn = areNamedIn(partsToSignIn);
  const isPressedFirst = areNamedIn(partsPressedFirst);
  const application = parts.filter(areNamedIn(partsOfTheStart));
  const session = parts.filter(areNamedIn(partsOfEachSession));
  const atOnce = allNeededBy(entry);
  const start = allNeededBy([...entry, ...application, ...session]);
  const late = inGroups(
    parts.filter(part => !start.has(part)),
    { isToSignIn, isPressedFirst },
  );
  for (const group of [application, session, ...late]) loadInTurn([...group, group[0]]);

  let shared = inSeveral(late.map(group => allNeededBy(group))).difference(start);
  let users = late;
  for (const isNext of [isToSignIn, isPressedFirst, () => true]) {
    const needed = allNeededBy(parts.filter(isNext));
    const joined = [...shared.intersection(needed)];
    loadInTurn(joined);
    if (joined.length > 0) for (const [part] of users) loadWith(part, joined[0]);
    shared = shared.difference(needed);
    users = users.filter(([part]) => !isNext(part));
  }

  // Everything that the start needs is there by then. If it were known that a part needs only some of
  // it, the start would be made of twenty files.
  loadWith(session[0], application[0]);
  for (const [part] of late) loadWith(part, isForUsers(part) ? session[0] : application[0]);
  return new Set([...start.difference(atOnce)].map(({ path }) => path));
};
