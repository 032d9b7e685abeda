import { globSync, readFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

// What a phone's modules offer is read from the native sources of the installed packages. So a call
// that a phone would refuse also fails here, and an update of a package changes both.

const PACKAGES = fileURLToPath(new URL('../../node_modules', import.meta.url));

/** What each member returns. Constants and classes are values, too. */
export type Members = ReadonlyMap<string, 'promise' | 'value'>;
export type NativeModules = Map<string, Members>;

const read = (path: string) => readFileSync(`${PACKAGES}/${path}`, 'utf8');

const find = (pattern: string) =>
  globSync(pattern, {
    cwd: PACKAGES,
    exclude: path => /(^|\/)(test|androidTest|Tests|node_modules)$/.test(path),
  });

/** The first group of the pattern is the member's name. */
const membersIn = (text: string, pattern: RegExp, isPromise: RegExp): Members =>
  new Map(
    Array.from(text.matchAll(pattern), ([whole, name]) => [
      name,
      isPromise.test(whole) ? 'promise' : 'value',
    ]),
  );

const firstGroups = (text: string, pattern: RegExp) =>
  Array.from(text.matchAll(pattern), ([, group]) => group);

export type System = 'android' | 'ios';

const EXPO_SOURCES: Record<System, string> = {
  android: '{expo,expo-*}/android/src/**/*.kt',
  ios: '{expo,expo-*}/ios/**/*.swift',
};

/**
 * Expo's modules are written in Kotlin and in Swift, in one of two ways: `Name("ExpoPrint")` with
 * `AsyncFunction("print") { … }`, or `@ExpoModule("ExpoHaptics")` with `@JS suspend fun …`.
 */
export function expoModules(system: System): NativeModules {
  const modules: NativeModules = new Map();
  for (const path of find(EXPO_SOURCES[system])) {
    const source = read(path);
    if (!/\bModuleDefinition \{|^@ExpoModule/m.test(source)) continue;
    const [constant] = firstGroups(source, /^ *Name\((?:Self\.)?(\w+)\)/gm);
    const [name] = firstGroups(
      source,
      constant
        ? new RegExp(`\\b${constant} = "(\\w+)"`, 'g')
        : /(?:^ *Name\(|^@ExpoModule\(\s*(?:name = )?)"(\w+)"/gm,
    );
    if (!name) continue;
    // Classes are named by themselves or by their class in Kotlin or Swift.
    const members = [
      /\b(\w+)(?:::class|\.self)\b/g,
      /\bClass(?:<\w+>)?\(\s*"?(\w+)/g,
      /\b(?:AsyncFunction|Function|Constant|Property)(?:<[^(]*>)?\(\s*"(\w+)"/g,
      /@JS\b(?:\([^)]*\))?(?:\s+@\w+)*[^@]*?\b(?:func?|va[lr]|let) (\w+)/g,
    ].flatMap(pattern => [...membersIn(source, pattern, /AsyncFunction|suspend|\basync\b/)]);
    modules.set(name, new Map(members));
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
      const described = members
        .split(/\n(?= {2}(?:readonly )?\w+\??[(:<])/)
        .slice(1)
        .join('\0');
      modules.set(
        name,
        membersIn(described, / {2}(?:readonly )?(\w+)\??[(:<][^\0]*/g, /(?:=>|\):) Promise</),
      );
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
    const members = membersIn(
      source,
      /@ReactMethod[^\n]*\s+(?:@\S+\s+)*(?:public|override|open)?\s*(?:\w+(?:<[^>]*>)?\s+|fun )(\w+)\([^)]*\)/g,
      /\bPromise\b/,
    );
    if (name && members.size > 0) modules.set(name, members);
  }
  return modules;
}

export const reactNativeModules = (): NativeModules =>
  new Map([...markedModules(), ...specifiedModules()]);
