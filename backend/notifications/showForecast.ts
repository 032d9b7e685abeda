import { userByEmail } from '../accounts/accounts.ts';
import { assembleSchema } from '../core/graphql/schema.ts';
import { forecast } from './forecast.ts';

// Prints what a user would be told in the next week:
//   npm run forecast -w backend -- nora@larderix.example

await assembleSchema();
const [email = ''] = process.argv.slice(2);
const user = userByEmail(email);
if (!user) {
  console.error(`There is no user with the address "${email}"`);
  process.exit(1);
}
for (const { when, kind, title, body, text } of forecast(user)) {
  console.log(`\n${when}  ${kind}\n${text ?? `${title}\n${body}`}`.replaceAll('\n', '\n  '));
}
