// Phones handle external keyboards by themselves.
export {};
