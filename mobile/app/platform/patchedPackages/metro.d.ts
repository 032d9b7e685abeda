interface NodeRequire {
  /** Imports all files of a folder whose names match. */
  context(
    folder: string,
    withSubfolders: boolean,
    fits: RegExp,
  ): { keys: () => string[]; <Module>(name: string): Module };
}

/** Downloads a file that is imported later, without running it. */
declare function __prefetchImport(file: string): void;
