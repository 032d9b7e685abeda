/** All that lies on plates and around them. */
export * from './food/arrange.ts';
export * from './food/baked.ts';
export * from './food/burgers.ts';
export * from './food/eggsAndCheese.ts';
export * from './food/fruit.ts';
export * from './food/glasses.ts';
export * from './food/herbs.ts';
export * from './food/meatAndFish.ts';
export * from './food/pastaAndBread.ts';
export * from './food/sauces.ts';
export * from './food/vegetables.ts';
