const { basename, dirname } = require('node:path');

/** Whoever isn't signed in may need the other parts. */
const isForUsers = ({ path }) => !/app\/(accounts|components|core|platform|startUp)\//.test(path);

/**
 * The browser's build makes a file of each part that is loaded later, and one more for every group of
 * parts that share something: with a part for each screen there would be hundreds. This joins the
 * screens of a folder into one file, and what several parts share into another. What people press as soon
 * as they see the first screen doesn't wait for that: `partsPressedFirst` share a small file of their own.
 * It does so by naming modules that a module doesn't need, which only decides what is loaded together:
 * nothing runs earlier.
 */
module.exports = (graph, { partsOfTheStart, partsOfEachSession, partsPressedFirst }) => {
  const modules = [...graph.dependencies.values()].filter(({ path }) => !/node_modules/.test(path));
  const own = new Map(modules.map(module => [module.path, module]));

  const needs = (module, isLater) =>
    [...module.dependencies.values()].flatMap(({ absolutePath, data }) =>
      !!data.data.asyncType === isLater ? (own.get(absolutePath) ?? []) : [],
    );
  const loadWith = (module, other) => {
    const dependency = {
      absolutePath: other.path,
      data: { name: other.path, data: { asyncType: null, locs: [] } },
    };
    if (module !== other) module.dependencies.set(`together with ${other.path}`, dependency);
  };
  const loadInTurn = list => {
    for (const [position, module] of list.slice(1).entries()) loadWith(list[position], module);
  };
  const allNeededBy = (parts, found = new Set()) => {
    for (const module of parts) {
      if (found.has(module)) continue;
      found.add(module);
      allNeededBy(needs(module, false), found);
    }
    return found;
  };

  const parts = [...new Set(modules.flatMap(module => needs(module, true)))];
  const areNamedIn =
    names =>
    ({ path }) =>
      names.includes(basename(path).replace(/\..*/, ''));
  const entry = [...graph.entryPoints].flatMap(path => own.get(path) ?? []);
  const application = parts.filter(areNamedIn(partsOfTheStart));
  const session = parts.filter(areNamedIn(partsOfEachSession));
  const start = allNeededBy([...entry, ...application, ...session]);

  const isPressedFirst = areNamedIn(partsPressedFirst);
  const late = Object.values(
    Object.groupBy(
      parts.filter(part => !start.has(part)),
      part =>
        basename(dirname(part.path)) === 'screens' && !isPressedFirst(part)
          ? dirname(part.path)
          : part.path,
    ),
  );
  for (const group of [application, session, ...late]) loadInTurn([...group, group[0]]);

  const uses = new Map();
  for (const group of late) {
    for (const module of allNeededBy(group)) uses.set(module, (uses.get(module) ?? 0) + 1);
  }
  const isShared = module => uses.get(module) > 1 && !start.has(module);
  const neededFirst = allNeededBy(parts.filter(isPressedFirst));
  const sharedFirst = [...neededFirst].filter(isShared);
  const sharedLater = [...uses.keys()].filter(
    module => isShared(module) && !neededFirst.has(module),
  );
  for (const shared of [sharedFirst, sharedLater]) {
    loadInTurn(shared);
    const users = shared === sharedFirst ? late : late.filter(([part]) => !isPressedFirst(part));
    if (shared.length > 0) for (const [part] of users) loadWith(part, shared[0]);
  }

  for (const [part] of late) if (isForUsers(part)) loadWith(part, session[0]);
};
