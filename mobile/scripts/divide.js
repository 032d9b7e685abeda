/**
 * Divides modules, whose order stays, into groups of about the same size. A browser compiles a file,
 * and stores the result for the next start, in one go. Nothing answers to a press meanwhile.
 */
module.exports = (modules, { sizeOf, mostBytes }) => {
  const total = modules.reduce((sum, module) => sum + sizeOf(module), 0);
  const most = total / Math.ceil(total / mostBytes);
  let before = 0;
  const groups = Map.groupBy(modules, module => {
    const group = Math.floor(before / most);
    before += sizeOf(module);
    return group;
  });
  return [...groups.values()];
};
