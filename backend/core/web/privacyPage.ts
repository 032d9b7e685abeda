import { dataCollectedWith } from '../../schema/collectedData.ts';
import { settings } from '../settings.ts';

const paragraph = (text: string) => `<p>${text}</p>`;

/** What is sent to others depends on how the application was built. */
const otherServices = () =>
  [
    settings.hasAnalytics &&
      'What you press, look at and search for is also sent to Mixpanel, with your name and email address, to learn how the application is used.',
    settings.hasCrashReports &&
      'When the application fails, a report is sent to Sentry, with your email address.',
  ]
    .filter(text => text !== false)
    .map(paragraph)
    .join('\n');

/** The privacy page that is shown until whoever runs the service has supplied one. */
export function privacyPage() {
  const has = { analytics: settings.hasAnalytics, crashReports: settings.hasCrashReports };
  const rows = dataCollectedWith(has).map(({ what, why }) => `<dt>${what}</dt><dd>${why}</dd>`);
  const { supportEmail } = settings;
  const contact = supportEmail.includes('@')
    ? `<a href="mailto:${supportEmail}">${supportEmail}</a>`
    : supportEmail;
  return `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Privacy · Larderix</title><style>
body { color: #333; font: 16px/24px Lato, 'Helvetica Neue', Helvetica, Arial, sans-serif; margin: 0; }
main { margin: auto; max-width: 640px; padding: 32px 24px 64px; }
h1 { font-size: 28px; line-height: 36px; margin: 0 0 16px; }
h2 { font-size: 20px; line-height: 28px; margin: 40px 0 8px; }
p { margin: 0 0 12px; }
dl { margin: 16px 0 0; }
dt { border-top: 1px solid #E4E7EC; font-weight: bold; padding-top: 12px; }
dd { color: #667085; margin: 2px 0 12px; }
a { color: #0B7A52; }
</style></head><body><main>
<h1>Privacy</h1>
<p>Larderix stores what it needs to help your household with its food. Nothing is sold, used for advertising, or used
to follow you in other applications.</p>

<h2>What is stored, and why</h2>
<dl>
${rows.join('\n')}
</dl>

<h2>Passwords</h2>
<p>Nobody can read your password: only a checksum of it is stored. If you allow it, your phone remembers the passwords of
some stores. They stay in its secure storage.</p>

<h2>Who else gets data</h2>
<p>Your household sees its pantry, lists and plans, and the purchases that you share with it. Everybody can read the recipes,
reviews and plans that you publish.</p>
<p>If you connect a store, your phone reads your orders there. It sends them to this service together with the session that it
has used, which is not stored. A store gets the carts that you hand over to it.</p>
<p>Apple and Google deliver push messages. If you sign in with Apple or Facebook, they learn that you use Larderix.</p>
${otherServices()}

<h2 id="deletion">Deletion</h2>
<p>Press “Delete Account” in your account settings, in the application or <a href="/">on this web site</a>. This deletes your
account and everything that belongs to you alone. What your household shares stays with its other members.</p>

<h2>Questions</h2>
<p>Please write to ${contact}, also to get a copy of your data or to have something corrected.</p>
</main></body></html>`;
}
