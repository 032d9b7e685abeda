import { dataCollectedWith, type Purpose, type Services } from '../backend/schema/collectedData.ts';

const table = (...rows: string[][]) => {
  const [head, ...body] = rows.map(cells => `| ${cells.join(' | ')} |`);
  return [head, `|${' --- |'.repeat(rows[0].length)}`, ...body].join('\n');
};

/** Google has other names for the same purposes. */
const GOOGLES: Record<Purpose, string> = {
  'App Functionality': 'App functionality',
  'Product Personalization': 'Personalization',
  Analytics: 'Analytics',
};

/** Returns what to enter in the forms in which both stores ask about users' data. */
export function storeForms(has: Services, website = 'https://…') {
  const data = dataCollectedWith(has);
  return `# Answers for the forms of both stores

Privacy policy: ${website}/privacy-policy
Deletion of accounts: ${website}/privacy-policy#deletion

## Apple: App Privacy

All of it is linked to the user's identity, and nothing is used for tracking.

${table(
  ['group', 'type', 'purposes'],
  ...data.map(({ apple, purposes }) => [...apple, purposes.join(', ')]),
)}

## Apple: App encryption

The application only uses HTTPS, and standard algorithms that protect stored passwords. This is exempt, so uploads ask
no further (ITSAppUsesNonExemptEncryption is false).

## Google: Data safety

All of it is encrypted in transit, users can have it deleted, and nothing is shared or processed ephemerally.

${table(
  ['group', 'type', 'purposes', 'users can choose'],
  ...data.map(({ google, purposes, isOptional }) => [
    ...google,
    purposes.map(purpose => GOOGLES[purpose]).join(', '),
    isOptional ? 'yes' : 'no',
  ]),
)}
`;
}
