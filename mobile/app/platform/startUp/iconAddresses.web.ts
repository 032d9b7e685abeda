// Leaves out files with "@" in their names, which contain other sizes of the same icon.
const icons = require.context('../../../assets/icons', true, /^[^@]*\.png$/);

export const ICON_ADDRESSES = icons.keys().map(name => icons<{ uri: string }>(name).uri);
