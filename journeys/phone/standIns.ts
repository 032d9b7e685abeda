import type { Members, NativeModules } from './nativeSources.ts';

/** What a stand-in knows of a module: its functions and constants by name. */
export type Known = Record<string, unknown>;

/** Properties that JavaScript itself looks for. */
const OF_THE_LANGUAGE = new Set(['then', 'toJSON', '$$typeof', 'constructor', 'prototype']);

/** Notes a call of a function that only the phone itself could carry out. */
type NoteCall = (member: string) => void;

/**
 * Returns a module that has exactly what the native sources offer. What the stand-in doesn't know
 * is noted and returns nothing; anything else is missing, as on a phone.
 */
function standIn(name: string, offered: Members, known: Known, noteCall: NoteCall, base: object) {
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
      const call = () => noteCall(`${name}.${member}`);
      return offered.get(member) === 'promise' ? async () => call() : call;
    },
  });
}

/** Returns the modules by name, each made when it is first used. */
export function standInsFor(
  offered: NativeModules,
  known: Record<string, Known>,
  noteCall: NoteCall,
  newBase: (name: string) => object = () => ({}),
) {
  const made = new Map<string, Known>();
  for (const name of Object.keys(known)) {
    if (!offered.has(name)) throw new Error(`No installed package has the module ${name}`);
  }
  return (name: string) => {
    const members = offered.get(name);
    if (!members) return undefined;
    const module =
      made.get(name) ?? standIn(name, members, known[name] ?? {}, noteCall, newBase(name));
    made.set(name, module);
    return module;
  };
}
