// React is a CommonJS module, so each module that imports its whole namespace would make a copy of
// that. Marked as an ES module, it is used as it is. This can go when React is published as one.
const react = require('react');
Object.assign(react, { __esModule: true, default: react });
