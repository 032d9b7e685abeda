interface NodeRequire {
  /** Brings in every file of a folder whose name fits. */
  context(
    folder: string,
    withSubfolders: boolean,
    fits: RegExp,
  ): { keys: () => string[]; <Module>(name: string): Module };
}
