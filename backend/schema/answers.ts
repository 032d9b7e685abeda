/**
 * Some mutations tell an outcome by nothing but their message. The application recognises these,
 * and often shows the user another text, so both sides take them from here.
 */
export const ANSWERS = {
  unknownUser: 'No such user',
  wrongPassword: 'Cannot find account with such creds',
  unknownEmail: 'Email does not exist',
  emailTaken: 'Email is already taken',
  wrongCurrentPassword: 'Current password is incorrect.',
  codeIsOver: 'This code is no longer valid. Please ask for a new one.',
  sessionExpired: 'Signature has expired',
  unreadableToken: 'Error decoding signature',
  unknownZipCode: 'ZIP code not found',
  otherHousehold: 'This was meant for another household, so it was not saved',

  ingredientListed: 'The ingredient is already in your list',
  productListed: 'The product is already in your shopping list',
  productsListed: 'The products are already in your shopping list',
  productInPantry: 'The product is already in your pantry',
  productsInPantry: 'The products are already in your pantry',

  unknownPlan: 'Plan not found',
  planEnded: 'This plan has ended.',

  noWebAddress: 'This is not a web address',
  unreadablePage: 'This page can’t be read',
  noRecipeOnPage: 'There is no recipe on this page',

  connectionCreated: 'Connection created',
  connectionKnown: 'Connection already exists',
  connectionUpdated: 'Connection to store updated successfully',
  connectionDeleted: 'Connection deleted',
  unknownStore: 'The store ID or User ID was not found.',
  wrongLogin: 'Invalid credentials.',
  wrongNewLogin: 'Invalid Credentials',
  noOnlineOrders: "The location doesn't offer delivery or pickup",
};
