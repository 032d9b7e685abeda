import assert from 'node:assert/strict';
import { test } from 'node:test';
import { run } from '../core/database/database.ts';
import { ask, change } from '../core/testing/testing.ts';
import { askForReset, lastLinkTo, logIn, prove, register, send, updateUser } from './testing.ts';

// Who ends up with what after an account has changed hands, or only its address. People are told
// apart by the mails that they can read, and by the passwords that they know.

type Phone = { token: string };

const HOME = (street: string) =>
  `addressLine1: "${street}", addressLine2: "", city: "", state: "", zipCode: "97201", instructions: ""`;

/** Writes something that nobody else may read. */
const movesInto = (token: string, street: string) =>
  change(token, `saveUserDeliveryAddress(${HOME(street)}) { ok message }`);

async function streetsOf(token: string | undefined) {
  if (!token) return 'no way in';
  const { data, errors } = await ask<{
    deliveryAddresses: { edges: { node: { addressLine1: string } }[] };
  }>(token, '{ deliveryAddresses { edges { node { addressLine1 } } } }');
  if (errors) return 'no way in';
  return data.deliveryAddresses.edges.map(({ node }) => node.addressLine1).join(', ');
}

const signUp = async (email: string, password: string, street: string): Promise<Phone> => {
  const token = await register(email, password);
  await movesInto(token, street);
  return { token };
};

/** Proves the address without a mail, of which each network gets only some. */
async function signUpProven(...[email, ...given]: Parameters<typeof signUp>) {
  const phone = await signUp(email, ...given);
  run('UPDATE users SET provenEmail = email, emailConfirmed = 1 WHERE email = ?', email);
  return phone;
}

const giveAddress = ({ token }: Phone, email: string) => updateUser(token, `email: "${email}"`);

const signsIn = async (email: string, password: string) => streetsOf(await logIn(email, password));

const takeBack = (email: string, password: string, former = '') =>
  send(lastLinkTo(email, 'take-back-address'), { password, former });

async function withApple(): Promise<Phone> {
  const { token } = await change<{ token: string | null }>(
    null,
    'appleLogin(userId: "1", identityToken: "test-token-basil") { token }',
  );
  return { token: token ?? assert.fail() };
}

async function withFacebook(): Promise<Phone> {
  const { token } = await change<{ token: string | null }>(
    null,
    'facebookLogin(accessToken: "test-token-olive") { token }',
  );
  return { token: token ?? assert.fail() };
}

function aWeekPasses() {
  const milliseconds = 8 * 86_400_000;
  run('UPDATE resetLinks SET expiresAt = expiresAt - ?', milliseconds);
  run('UPDATE users SET lastSeenAt = lastSeenAt - ?', milliseconds);
}

/** Each story returns what people see in the end, and what is really theirs. */
const STORIES: Record<string, () => Promise<[seen: string, expected: string][]>> = {
  'a mistyped address is corrected, and the password forgotten in the same week': async () => {
    const phone = await signUp('anna@typo.example', 'anna no. 1', 'Anna’s');
    await giveAddress(phone, 'anna@right.example');
    await prove('anna@right.example', 'anna no. 2', { whose: 'mine', before: 'anna@typo.example' });
    assert.equal(await takeBack('anna@typo.example', 'stranger', 'guessed'), 400);
    // The owner of the mistyped address signs up, and forgets the password, too.
    await signUp('anna@typo.example', 'other no. 1', 'Other’s');
    await prove('anna@typo.example', 'other no. 2');
    return [
      [await signsIn('anna@right.example', 'anna no. 2'), 'Anna’s'],
      [await signsIn('anna@typo.example', 'other no. 2'), 'Other’s'],
    ];
  },
  'a stranger enters somebody’s address, and waits until its owner has moved in': async () => {
    const stranger = await signUp('stranger@trap.example', 'trap no. 1', 'Trap');
    await prove('stranger@trap.example', 'trap no. 2');
    stranger.token = (await logIn('stranger@trap.example', 'trap no. 2')) ?? assert.fail();
    await giveAddress(stranger, 'mia@trap.example');
    await prove('mia@trap.example', 'mia no. 1', { whose: 'other' });
    const mia = (await logIn('mia@trap.example', 'mia no. 1')) ?? assert.fail();
    await movesInto(mia, 'Mia’s');
    assert.equal(await takeBack('stranger@trap.example', 'trap no. 3', 'trap no. 2'), 200);
    return [
      [await streetsOf(mia), 'Mia’s'],
      [await signsIn('stranger@trap.example', 'trap no. 3'), 'Trap'],
    ];
  },
  'a stranger does so with an address that was never proven, through a second one': async () => {
    const stranger = await signUp('stranger@chain.example', 'trap no. 1', 'Trap');
    await giveAddress(stranger, 'second@chain.example');
    await giveAddress(stranger, 'mia@chain.example');
    await prove('mia@chain.example', 'mia no. 1', { whose: 'other' });
    await movesInto((await logIn('mia@chain.example', 'mia no. 1')) ?? assert.fail(), 'Mia’s');
    for (const email of ['stranger@chain.example', 'second@chain.example']) {
      await takeBack(email, 'trap no. 2', 'trap no. 1');
    }
    return [[await signsIn('mia@chain.example', 'mia no. 1'), 'Mia’s']];
  },
  'a stranger signs in with Facebook, and enters somebody’s address': async () => {
    const stranger = await withFacebook();
    await giveAddress(stranger, 'mia@social.example');
    await prove('mia@social.example', 'mia no. 1', { whose: 'other' });
    const mia = (await logIn('mia@social.example', 'mia no. 1')) ?? assert.fail();
    await movesInto(mia, 'Mia’s');
    return [
      [await streetsOf((await withFacebook()).token), ''],
      [await streetsOf(mia), 'Mia’s'],
    ];
  },
  'the owner of the address comes after the week, when nobody can take it back': async () => {
    const stranger = await signUp('stranger@late.example', 'trap no. 1', '');
    await giveAddress(stranger, 'mia@late.example');
    run('UPDATE formerAddresses SET expiresAt = 0');
    await prove('mia@late.example', 'mia no. 1');
    assert.equal(await takeBack('stranger@late.example', 'trap no. 2', 'trap no. 1'), 404);
    return [[await streetsOf(stranger.token), 'no way in']];
  },
  'an account is stolen on a borrowed phone, and the thief says that it is theirs': async () => {
    const phone = await signUp('eva@stolen.example', 'eva no. 1', 'Eva’s');
    await giveAddress(phone, 'thief@stolen.example');
    await prove('thief@stolen.example', 'thief no. 1', {
      whose: 'mine',
      before: 'eva@stolen.example',
    });
    assert.equal(await takeBack('eva@stolen.example', 'eva no. 2', 'eva no. 1'), 200);
    return [
      [await signsIn('eva@stolen.example', 'eva no. 2'), 'Eva’s'],
      [await signsIn('thief@stolen.example', 'thief no. 1'), 'no way in'],
    ];
  },
  'the account of somebody is stolen who signs in with Apple': async () => {
    const phone = await withApple();
    await movesInto(phone.token, 'Basil’s');
    await giveAddress(phone, 'thief@apple.example');
    await prove('thief@apple.example', 'thief no. 1', {
      whose: 'mine',
      before: 'basil@larderix.example',
    });
    assert.equal(await takeBack('basil@larderix.example', 'basil no. 1'), 200);
    return [
      [await signsIn('basil@larderix.example', 'basil no. 1'), 'Basil’s'],
      [await streetsOf((await withApple()).token), 'Basil’s'],
      [await signsIn('thief@apple.example', 'thief no. 1'), 'no way in'],
    ];
  },
  'an address is given up, and taken by its new owner': async () => {
    const phone = await signUp('sales@firm.example', 'ben no. 1', 'Ben’s');
    await prove('sales@firm.example', 'ben no. 2');
    phone.token = (await logIn('sales@firm.example', 'ben no. 2')) ?? assert.fail();
    await giveAddress(phone, 'ben@home.example');
    await signUp('sales@firm.example', 'new no. 1', 'New’s');
    await prove('sales@firm.example', 'new no. 2');
    await prove('ben@home.example', 'ben no. 3', { whose: 'mine', before: 'sales@firm.example' });
    // The former owner has kept the mail. Whoever has proved the address since keeps it.
    await takeBack('sales@firm.example', 'ben no. 4', 'ben no. 2');
    return [
      [await signsIn('ben@home.example', 'ben no. 3'), 'Ben’s'],
      [await signsIn('sales@firm.example', 'new no. 2'), 'New’s'],
    ];
  },
  'a stranger waits in an address until its owner says by mistake that the account is theirs':
    async () => {
      const stranger = await signUp('stranger@yes.example', 'trap no. 1', 'Trap');
      await prove('stranger@yes.example', 'trap no. 2');
      stranger.token = (await logIn('stranger@yes.example', 'trap no. 2')) ?? assert.fail();
      // Its owner knows this one, too.
      await giveAddress(stranger, 'mia@work.example');
      await giveAddress(stranger, 'mia@yes.example');
      await askForReset('mia@yes.example');
      const link = lastLinkTo('mia@yes.example');
      for (const before of ['', 'mia@yes.example', 'mia@work.example']) {
        assert.equal(await send(link, { password: 'mia no. 1', whose: 'mine', before }), 400);
      }
      assert.equal(await send(link, { password: 'mia no. 1', whose: 'other' }), 200);
      await movesInto((await logIn('mia@yes.example', 'mia no. 1')) ?? assert.fail(), 'Mia’s');
      await takeBack('stranger@yes.example', 'trap no. 3', 'trap no. 1');
      return [
        [await signsIn('mia@yes.example', 'mia no. 1'), 'Mia’s'],
        [await signsIn('stranger@yes.example', 'trap no. 3'), 'Trap'],
      ];
    },
  'an address is mistyped at the sign-up, and its owner wants an account months later':
    async () => {
      const phone = await signUp('leo@typo.example', 'leo no. 1', 'Leo’s');
      await prove('leo@typo.example', 'other no. 1', { whose: 'other' });
      const seen = await streetsOf(phone.token);
      // The application asks its guests to register.
      const registration = 'email: "leo@right.example", password: "leo no. 2", isRegistered: true';
      assert.equal((await updateUser(phone.token, registration)).ok, true);
      return [
        [seen, 'Leo’s'],
        [await signsIn('leo@right.example', 'leo no. 2'), 'Leo’s'],
        [await signsIn('leo@typo.example', 'other no. 1'), ''],
      ];
    },
  'somebody mistypes their new address, and its owner wants an account': async () => {
    const phone = await signUpProven('hans@old.example', 'hans no. 2', 'Hans’');
    await giveAddress(phone, 'hams@new.example');
    await prove('hams@new.example', 'hams no. 1', { whose: 'other' });
    return [
      [await signsIn('hams@new.example', 'hams no. 1'), ''],
      [await signsIn('hans@old.example', 'hans no. 2'), 'Hans’'],
      [await streetsOf(phone.token), 'Hans’'],
    ];
  },
  'somebody says by mistake that their account is another’s, and nobody uses it': async () => {
    await signUp('ida@mistake.example', 'ida no. 1', 'Ida’s');
    await prove('ida@mistake.example', 'ida no. 2', { whose: 'other' });
    const link = lastLinkTo('ida@mistake.example');
    const second = (await logIn('ida@mistake.example', 'ida no. 2')) ?? assert.fail();
    await movesInto(second, 'Ida’s second');
    assert.equal(await send(link, { password: 'ida no. 3' }), 403);
    aWeekPasses();
    assert.equal(await send(link, { password: 'ida no. 3' }), 200);
    assert.equal(await send(link, { password: 'ida no. 4' }), 404);
    return [
      [await signsIn('ida@mistake.example', 'ida no. 3'), 'Ida’s'],
      [await streetsOf(second), 'Ida’s second'],
    ];
  },
  'the owner of a mistyped address wants the other account after all, which is used': async () => {
    const phone = await signUp('lea@typo.example', 'lea no. 1', 'Lea’s');
    await prove('lea@typo.example', 'other no. 1', { whose: 'other' });
    const link = lastLinkTo('lea@typo.example');
    aWeekPasses();
    await streetsOf(phone.token);
    assert.equal(await send(link, { password: 'other no. 2' }), 404);
    return [[await streetsOf(phone.token), 'Lea’s']];
  },
  'the owner of a mistyped address wants the other account, whose owner is away with their phone':
    async () => {
      const phone = await signUp('tom@typo.example', 'tom no. 1', 'Tom’s');
      await change(
        phone.token,
        'fcmDeviceMutation(deviceId: "tom", deviceType: "iOS", registrationToken: "tom") { fcmDevice { id } }',
      );
      await prove('tom@typo.example', 'other no. 1', { whose: 'other' });
      const link = lastLinkTo('tom@typo.example');
      aWeekPasses();
      assert.equal(await send(link, { password: 'other no. 2' }), 404);
      return [
        [await streetsOf(phone.token), 'Tom’s'],
        [await signsIn('tom@typo.example', 'other no. 1'), ''],
      ];
    },
  'somebody changes their address, and says by mistake that the account is another’s': async () => {
    const phone = await signUpProven('max@work.example', 'max no. 1', 'Max’');
    await giveAddress(phone, 'max@home.example');
    await prove('max@home.example', 'max no. 3', { whose: 'other' });
    const link = lastLinkTo('max@home.example');
    const before = 'max@work.example';
    assert.equal(await send(link, { password: 'max no. 4', before: 'guessed@work.example' }), 400);
    assert.equal(await send(link, { password: 'max no. 4', before }), 200);
    const seen = await signsIn('max@home.example', 'max no. 4');
    // If it wasn't Max, the owner of the address hears of it.
    assert.equal(await takeBack(before, 'max no. 5'), 200);
    return [
      [seen, 'Max’'],
      [await signsIn(before, 'max no. 5'), 'Max’'],
    ];
  },
};

for (const [story, happens] of Object.entries(STORIES)) {
  test(story, async () => {
    for (const [seen, expected] of await happens()) assert.equal(seen, expected);
  });
}
