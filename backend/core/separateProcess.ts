// Runs the one call that `runInProcess` has started this process for.
const [module, name] = process.argv.slice(2);

process.once('message', async (given: unknown[]) => {
  const functions = await import(module);
  process.send?.(await functions[name](...given));
});
