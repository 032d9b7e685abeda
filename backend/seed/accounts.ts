import { changeUser, createUser } from '../accounts/accounts.ts';
import { completeSteps, skipBeginning } from '../accounts/onboardingSteps.ts';
import { addRow, changeRow, run } from '../core/database/database.ts';
import { portraitOf } from './portraits.ts';

const mail = (firstName: string) => `${firstName.toLowerCase()}@larderix.example`;

/** The accounts that the server prints when it starts. The first two share a household. */
export const people = [
  { email: mail('Nora'), part: 'admin of the Whitfield household' },
  { email: mail('Sam'), part: 'her housemate' },
  { email: mail('Grace'), part: 'another household; its invite code is GARDEN24' },
  { email: mail('Hazel'), part: 'here for a year; her Kroger account can be updated' },
];

export function seedAccounts(passwordHash: string) {
  const registered = (firstName: string, lastName: string, householdId?: number) => {
    const user = createUser({
      email: mail(firstName),
      passwordHash,
      firstName,
      lastName,
      householdId,
      isRegistered: 1,
    });
    changeUser(user.id, { emailConfirmed: true, profilePictureUrl: portraitOf(firstName) });
    return user;
  };

  const nora = registered('Nora', 'Whitfield');
  changeUser(nora.id, {
    profileBio: 'Soups in winter, salads in summer, pancakes on Sundays.',
    zipCode: '97214',
    sessionCount: 2,
  });
  changeRow('households', nora.householdId, { adultCount: 2, childCount: 1 });
  changeRow('notificationPreferences', nora.id, {
    expiringPurchases: true,
    dinnerNowWeekdays: '[0,2,4]',
    scheduleMealPlanDayOfWeek: 6,
    scheduleMealPlanHour: 10,
  });

  const sam = registered('Sam', 'Whitfield', nora.householdId);
  changeUser(sam.id, { sessionCount: 2 });
  run`DELETE FROM notificationPreferences WHERE id = ${sam.id}`;

  const grace = registered('Grace', 'Okoro');
  changeRow('households', grace.householdId, {
    inviteCode: 'GARDEN24',
    adultCount: 1,
    substitutionLevel: 5,
  });

  const olive = createUser({
    socialNetwork: 'FACEBOOK',
    socialId: 'test-olive',
    email: mail('Olive'),
    firstName: 'Olive',
    lastName: 'Marchetti',
    isRegistered: 1,
  });

  const guest = createUser({ isRegistered: 0 });
  changeUser(guest.id, { sessionCount: 10 });
  changeRow('households', guest.householdId, { substitutionLevel: null });

  const hazel = registered('Hazel', 'Brandt');
  const aYearAgo = new Date();
  aYearAgo.setFullYear(aYearAgo.getFullYear() - 1);
  hazel.dateJoined = aYearAgo.toISOString();
  changeUser(hazel.id, { zipCode: '97520', sessionCount: 2, dateJoined: hazel.dateJoined });

  // Their list of first steps knows what they have done already.
  completeSteps(nora.id, [
    'INVITE_YOUR_HOUSEMATES',
    'ACCEPT_EXPIRATION_WAIVER',
    'COOK_A_RECIPE',
    'ADD_RECIPE_TO_SHOPPING_CART',
  ]);
  completeSteps(sam.id, ['INVITE_YOUR_HOUSEMATES', 'STORE_CONNECTION']);

  const people = { nora, sam, grace, olive, guest, hazel };
  for (const { id } of Object.values(people)) {
    skipBeginning(id);
    addRow('reports', {
      userId: id,
      reportType: 'RATING_POSITIVE',
      problem: 'RATE APP',
      subject: '{}',
      recordedAt: new Date().toISOString(),
    });
  }
  return people;
}

export type SeededPeople = ReturnType<typeof seedAccounts>;
