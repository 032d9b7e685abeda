import type { NativeModules } from './nativeSources.ts';

/** What a stand-in knows of a module: its functions and constants by name. */
export type Known = Record<string, unknown>;

/** Properties that JavaScript itself looks for. */
const OF_THE_LANGUAGE = new Set(['then', 'toJSON', '$$typeof', 'constructor', 'prototype']);

/**
 * Returns a module that has exactly what the native sources offer. What the stand-in doesn't know
 * does nothing and returns nothing; anything else is missing, as on a phone.
 */
export function standIn(name: string, offered: ReadonlySet<string>, known: Known, base = {}) {
  for (const member of Object.keys(known)) {
    if (!offered.has(member)) throw new Error(`${name} has no "${member}" on a phone`);
  }
  const members: Known = Object.assign(base, known);
  return new Proxy(members, {
    get: (target, member) => {
      if (member in target || typeof member !== 'string') return Reflect.get(target, member);
      if (OF_THE_LANGUAGE.has(member) || !offered.has(member)) return undefined;
      if (/^[A-Z]/.test(member)) return class {};
      if (member === 'getConstants') return () => ({});
      if (/^on[A-Z]/.test(member)) return () => ({ remove() {} });
      return member.endsWith('Async') ? async () => undefined : () => undefined;
    },
  });
}

/** Returns the modules by name, each made when it is first used. */
export function standInsFor(
  offered: NativeModules,
  known: Record<string, Known>,
  newBase: (name: string) => object = () => ({}),
) {
  const made = new Map<string, Known>();
  for (const name of Object.keys(known)) {
    if (!offered.has(name)) throw new Error(`No installed package has the module ${name}`);
  }
  return (name: string) => {
    const members = offered.get(name);
    if (!members) return undefined;
    const module = made.get(name) ?? standIn(name, members, known[name] ?? {}, newBase(name));
    made.set(name, module);
    return module;
  };
}
