import { createRemoteJWKSet, type JWTVerifyGetKey, jwtVerify } from 'jose';
import { settings } from '../core/settings.ts';

export type SocialIdentity = {
  socialNetwork: 'APPLE' | 'FACEBOOK';
  socialId: string;
  email: string | null;
  /** Whether the network has checked that the address is the person's own. */
  isEmailVerified?: true;
  firstName: string;
  lastName: string;
};

/**
 * They try out "Apple" and "Facebook" in the demonstration, if it has no keys for the real ones.
 */
const TEST_IDENTITIES: Record<string, Omit<SocialIdentity, 'socialNetwork'>> = {
  'test-token-olive': {
    socialId: 'test-olive',
    email: 'olive@larderix.example',
    firstName: 'Olive',
    lastName: 'Marchetti',
  },
  'test-token-basil': {
    socialId: 'test-basil',
    email: 'basil@larderix.example',
    firstName: 'Basil',
    lastName: 'Okafor',
  },
};

const VERIFIED = { isEmailVerified: true } as const;

function testIdentity(socialNetwork: SocialIdentity['socialNetwork'], token: string) {
  // Everybody knows these tokens.
  if (!settings.isDemo) return null;
  const known = Object.hasOwn(TEST_IDENTITIES, token) ? TEST_IDENTITIES[token] : null;
  return known && { socialNetwork, ...known, ...(socialNetwork === 'APPLE' && VERIFIED) };
}

const appleKeys = createRemoteJWKSet(new URL('https://appleid.apple.com/auth/keys'));

/**
 * Returns the identity in the token, or null if Apple didn't sign the token for this application.
 */
export async function appleIdentity(
  identityToken: string,
  names: { firstName?: string | null; lastName?: string | null },
): Promise<SocialIdentity | null> {
  const { appleClientId, isDemo } = settings;
  if (!appleClientId && isDemo) return testIdentity('APPLE', identityToken);
  const verified = await jwtVerify(identityToken, appleKeys, {
    issuer: 'https://appleid.apple.com',
    audience: appleClientId ?? settings.applicationId,
  }).catch(() => null);
  if (!verified?.payload.sub) return null;
  const { sub, email, email_verified } = verified.payload;
  return {
    socialNetwork: 'APPLE',
    socialId: sub,
    email: typeof email === 'string' ? email : null,
    firstName: names.firstName ?? '',
    lastName: names.lastName ?? '',
    // Apple writes it as a text in some tokens.
    ...(String(email_verified) === 'true' && VERIFIED),
  };
}

const facebookKeys = createRemoteJWKSet(
  new URL('https://limited.facebook.com/.well-known/oauth/openid/jwks/'),
);

/**
 * iPhones get a signed token with the identity, because Facebook gives access tokens only to
 * applications that may track their users.
 */
export async function identityInFacebookToken(
  token: string,
  appId: string,
  keys: JWTVerifyGetKey = facebookKeys,
): Promise<SocialIdentity | null> {
  const verified = await jwtVerify(token, keys, {
    algorithms: ['RS256'],
    issuer: 'https://www.facebook.com',
    audience: appId,
  }).catch(() => null);
  if (!verified?.payload.sub) return null;
  const { sub, email, given_name, family_name } = verified.payload;
  return {
    socialNetwork: 'FACEBOOK',
    socialId: sub,
    email: typeof email === 'string' ? email : null,
    firstName: String(given_name ?? ''),
    lastName: String(family_name ?? ''),
  };
}

const IS_SIGNED_TOKEN = /^[\w-]+\.[\w-]+\.[\w-]+$/;

/**
 * Returns the identity of the token's owner, or null if the token wasn't issued to this
 * application.
 */
export async function facebookIdentity(accessToken: string): Promise<SocialIdentity | null> {
  const { facebookAppId, facebookAppSecret } = settings;
  if (!facebookAppId || !facebookAppSecret) return testIdentity('FACEBOOK', accessToken);
  if (IS_SIGNED_TOKEN.test(accessToken)) return identityInFacebookToken(accessToken, facebookAppId);

  const ask = async (path: string, query: Record<string, string>) => {
    const address = `https://graph.facebook.com/${path}?${new URLSearchParams(query)}`;
    return (await fetch(address, { signal: AbortSignal.timeout(10_000) })).json();
  };
  const { data } = await ask('debug_token', {
    input_token: accessToken,
    access_token: `${facebookAppId}|${facebookAppSecret}`,
  });
  if (!data?.is_valid || data.app_id !== facebookAppId) return null;
  const profile = await ask('me', {
    fields: 'id,email,first_name,last_name',
    access_token: accessToken,
  });
  if (!profile.id) return null;
  return {
    socialNetwork: 'FACEBOOK',
    socialId: profile.id,
    email: profile.email ?? null,
    firstName: profile.first_name ?? '',
    lastName: profile.last_name ?? '',
  };
}
