import { globSync, readFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

// What a phone's modules offer is read from the native sources of the installed packages. So a call
// that a phone would refuse also fails here, and an update of a package changes both.

const PACKAGES = fileURLToPath(new URL('../../node_modules', import.meta.url));

export type NativeModules = Map<string, Set<string>>;

const read = (path: string) => readFileSync(`${PACKAGES}/${path}`, 'utf8');

const find = (pattern: string) =>
  globSync(pattern, { cwd: PACKAGES, exclude: path => /(^|\/)(test|androidTest|ios)$/.test(path) });

const firstGroups = (text: string, pattern: RegExp) =>
  Array.from(text.matchAll(pattern), ([, group]) => group);

/**
 * Expo's modules are written in Kotlin, in one of two ways: `Name("ExpoPrint")` with
 * `AsyncFunction("print") { … }`, or `@ExpoModule("ExpoHaptics")` with `@JS suspend fun …`.
 */
export function expoModules(): NativeModules {
  const modules: NativeModules = new Map();
  for (const path of find('{expo,expo-*}/android/src/**/*.kt')) {
    const source = read(path);
    if (!/\bModuleDefinition \{|^@ExpoModule/m.test(source)) continue;
    const [constant] = firstGroups(source, /^ *Name\((\w+)\)/gm);
    const [name] = firstGroups(
      source,
      constant
        ? new RegExp(`\\b${constant} = "(\\w+)"`, 'g')
        : /(?:^ *Name\(|^@ExpoModule\(\s*(?:name = )?)"(\w+)"/gm,
    );
    if (!name) continue;
    modules.set(
      name,
      new Set([
        ...firstGroups(
          source,
          /\b(?:AsyncFunction|Function|Constant|Property)(?:<[^(]*>)?\(\s*"(\w+)"/g,
        ),
        ...firstGroups(source, /@JS\b(?:\s+@\w+)*[^@]*?\b(?:fun|val) (\w+)/g),
        // Classes are named by themselves or by their Kotlin class.
        ...firstGroups(source, /\bClass(?:<\w+>)?\(\s*"?(\w+)/g),
        ...firstGroups(source, /\b(\w+)::class\b/g),
      ]),
    );
  }
  return modules;
}

/** React Native's modules, and those of newer packages, implement an interface in JavaScript. */
function specifiedModules(): NativeModules {
  const modules: NativeModules = new Map();
  const owners = find('{*,@*/*}/package.json').filter(path =>
    read(path).includes('"codegenConfig"'),
  );
  const specs = [
    ...find('react-native/src/private/**/Native*.js'),
    ...owners.flatMap(path => find(`${dirname(path)}/src/**/Native*.ts`)),
  ];
  for (const path of specs) {
    const source = read(path);
    const [name] = firstGroups(source, /TurboModuleRegistry\.get(?:Enforcing)?<\w+>\(\s*'(\w+)'/g);
    const [members] = firstGroups(source, /interface Spec extends TurboModule \{([\s\S]*?)\n\}/g);
    if (name && members) {
      modules.set(name, new Set(firstGroups(members, /^ {2}(?:readonly )?(\w+)\??[(:<]/gm)));
    }
  }
  return modules;
}

/** Older packages mark the functions in their Java classes. */
function markedModules(): NativeModules {
  const modules: NativeModules = new Map();
  for (const path of find('{react-native-*,mixpanel-*}/android/src/**/*Module*.{java,kt}')) {
    const source = read(path);
    const [name] = [
      ...firstGroups(source, /String getName\(\)[^"}]*"(\w+)"/g),
      ...firstGroups(source, /\bNAME = "(\w+)"/g),
    ];
    const members = firstGroups(
      source,
      /@ReactMethod[^\n]*\s+(?:@\S+\s+)*(?:public|override|open)?\s*(?:\w+(?:<[^>]*>)?\s+|fun )(\w+)\(/g,
    );
    if (name && members.length > 0) modules.set(name, new Set(members));
  }
  return modules;
}

export const reactNativeModules = (): NativeModules =>
  new Map([...markedModules(), ...specifiedModules()]);
