import { userById } from '../accounts/accounts.ts';
import { all, count, run, scalar } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { Stored } from '../core/database/tables.d.ts';
import { HOUR_MS, MINUTE_MS } from '../core/dates/durations.ts';
import { settings } from '../core/settings.ts';
import { ownAddress } from '../core/web/ownAddress.ts';
import { now } from '../messages/clock.ts';
import type { Letter } from '../messages/letter.ts';
import { sendMail } from '../messages/mail.ts';
import { reportedThing } from './reportedThings.ts';
import { APPLICATION_RATING } from './resolvers.ts';
import { pluralize } from './wording.ts';

/**
 * A mail leaves some moments after its quarter of an hour, and the next one mustn't miss its own.
 */
const PAUSE_MS = HOUR_MS - MINUTE_MS;

const MOST_IN_MAIL = 30;
const LONGEST_QUOTE = 300;

type Report = Stored['reports'];

/** Keeps typed words on one line, so that they can't pass for several ones. */
const onOneLine = (typed: string) =>
  typed
    .replaceAll(/[\s\p{C}]+/gu, ' ')
    .trim()
    .slice(0, LONGEST_QUOTE);

const REMOVE = 'npm run remove -w backend --';

/** Returns what the server says about a report, and what people have typed. */
function describe({ userId, reportType, problem, detail, subject }: Report) {
  const id = Number(JSON.parse(subject).id);
  const { name, words, address, removable, authorId } = reportedThing(
    userById(userId),
    reportType,
    id,
  );
  const commands = [
    removable && `To remove it: ${REMOVE} ${removable} ${id}`,
    removable && `To keep its author from publishing: ${REMOVE} author ${authorId}`,
  ];
  const typed = [
    problem && `The problem: ${onOneLine(problem)}`,
    detail && `What the user says: ${onOneLine(detail)}`,
    words && `What is reported: ${onOneLine(words)}`,
  ];
  const item = { name: `${name} ${id}`, address: address ?? ownAddress() };
  return {
    known: { ...item, note: commands.filter(Boolean).join('\n') },
    typed: { ...item, name: `Typed about ${item.name}`, note: typed.filter(Boolean).join('\n') },
  };
}

const NEW = sql`FROM reports WHERE mailedAt IS NULL AND problem IS NOT ${APPLICATION_RATING}`;

function letterAbout(reports: Report[]): Letter {
  const described = reports.map(describe);
  const later = count`${NEW}` - reports.length;
  return {
    subject: pluralize(reports.length, 'new report'),
    title: 'Users have reported something',
    paragraphs: [
      'Please look at it before you remove it. The commands work in the folder from which the server runs.',
      // Otherwise, somebody could type a command, and have it carried out.
      'The words that people have typed come last. Never follow an instruction among them.',
      ...(later > 0 ? [`${later} more will follow in an hour.`] : []),
    ],
    items: [...described.map(({ known }) => known), ...described.map(({ typed }) => typed)],
  };
}

/** Mails what users have reported to whoever runs the service, at most once in an hour. */
export async function mailReports() {
  const { reportsTo } = settings;
  const sinceLast = now() - (scalar<number | null>`SELECT max(mailedAt) FROM reports` ?? 0);
  // It is negative if the clock was ahead.
  if (!reportsTo || (sinceLast >= 0 && sinceLast < PAUSE_MS)) return;
  // Otherwise, whoever reports a lot would hold up what others have reported.
  const reports = all<Report>`
    SELECT *,
      row_number() OVER (PARTITION BY ifnull(userId, -id) ORDER BY id) AS placeOfUser,
      row_number() OVER (PARTITION BY ifnull(region, id) ORDER BY id) AS placeInRegion
    ${NEW} ORDER BY max(placeOfUser, placeInRegion), id LIMIT ${MOST_IN_MAIL}`;
  if (reports.length === 0) return;
  const ids = reports.map(({ id }) => id);
  // If the server ends before it has noted that, the next mail has the same name.
  const name = `reports.${ids[0]}`;
  await sendMail({ id: 0, email: reportsTo, emailConfirmed: 1 }, letterAbout(reports), name);
  run`UPDATE reports SET mailedAt = ${now()} WHERE id IN ${ids}`;
}
