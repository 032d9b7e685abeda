import { ownAddress } from '../core/web/ownAddress.ts';

type Item = {
  name: string;
  note?: string;
  /** The address of a picture. */
  picture?: string | null;
  /** What opens when the item is pressed. */
  address: string;
};

/** What a mail says. Its two forms, plain text and HTML, are written from this. */
export type Letter = {
  subject: string;
  title: string;
  paragraphs: string[];
  /** A code to type into the application. */
  code?: string;
  items?: Item[];
  button?: { label: string; address: string };
  /** The link that confirms the recipient's address, if that is still to be done. */
  confirmation?: string;
  /** Why the user gets this kind of mail, and the address that ends it. */
  unsubscribing?: { reason: string; address: string };
};

const CONFIRMING =
  'Somebody has entered this address in Larderix. If it was you, please confirm it, so that our mails can also name what you have written yourself.';

export const letterAsText = ({
  title,
  paragraphs,
  code,
  items = [],
  button,
  confirmation,
  unsubscribing,
}: Letter) =>
  [
    title,
    code,
    ...paragraphs,
    ...items.map(({ name, note, address }) => [name, note, address].filter(Boolean).join('\n')),
    button && `${button.label}:\n${button.address}`,
    confirmation && `--\n${CONFIRMING}\n${confirmation}`,
    unsubscribing && `--\n${unsubscribing.reason}\nTo stop these mails:\n${unsubscribing.address}`,
  ]
    .filter(Boolean)
    .join('\n\n');

const ESCAPED: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** Makes a text safe for HTML. Names of products and recipes can contain anything. */
export const escapeHtml = (text: string) =>
  text.replace(/[&<>"]/g, character => ESCAPED[character]);

// Mail applications ignore style sheets or parts of them, so each element carries its own style,
// and tables hold the elements in place.
const FONT = "font-family:Lato,'Helvetica Neue',Helvetica,Arial,sans-serif";
const TEXT = `${FONT};font-size:16px;line-height:24px;color:#333333`;
const NOTE = `${FONT};font-size:14px;line-height:20px;color:#667085`;

const PICTURE_SIZE = 72;

const row = (content: string, padding = '0 32px 16px') =>
  `<tr><td style="padding:${padding}">${content}</td></tr>`;

/** While the mail application blocks pictures, a soft green square is in their place. */
const pictureAsHtml = (address: string) =>
  `<img src="${escapeHtml(address)}" width="${PICTURE_SIZE}" height="${PICTURE_SIZE}" alt=""
style="display:block;background:#E7F8F0;border-radius:12px">`;

const itemAsHtml = ({ name, note, picture, address }: Item) => `
<a href="${escapeHtml(address)}" style="text-decoration:none">
<table role="presentation" width="100%" cellpadding="0" cellspacing="0"><tr>
${picture ? `<td width="${PICTURE_SIZE + 16}">${pictureAsHtml(picture)}</td>` : ''}
<td><div style="${TEXT};font-weight:bold">${escapeHtml(name)}</div>
${note ? `<div style="${NOTE}">${escapeHtml(note).replaceAll('\n', '<br>')}</div>` : ''}</td>
</tr></table></a>`;

const codeAsHtml = (code: string) => `
<div style="${FONT};background:#F2F4F7;border-radius:12px;padding:16px;text-align:center;
font-size:32px;line-height:40px;font-weight:bold;letter-spacing:6px;color:#333333">${code}</div>`;

const buttonAsHtml = ({ label, address }: { label: string; address: string }) => `
<a href="${escapeHtml(address)}" style="${FONT};display:block;max-width:252px;margin:0 auto;background:#0B7A52;border-radius:24px;padding:12px 24px;
text-align:center;font-size:16px;line-height:24px;font-weight:bold;color:#FFFFFF;text-decoration:none">${escapeHtml(label)}</a>`;

/** A sentence under the letter, with the link that belongs to it. */
const footnoteAsHtml = (text: string, { label, address }: { label: string; address: string }) => `
<p style="${NOTE};margin:0;padding:16px 32px 0;text-align:center">${escapeHtml(text)}<br>
<a href="${escapeHtml(address)}" style="color:#667085">${label}</a></p>`;

export const letterAsHtml = (letter: Letter) => {
  const { subject, title, paragraphs, code, items = [], button } = letter;
  const { confirmation, unsubscribing } = letter;
  return `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<meta name="color-scheme" content="light"><title>${escapeHtml(subject)}</title></head>
<body style="margin:0;background:#F2F4F7">
<table role="presentation" width="100%" cellpadding="0" cellspacing="0" style="background:#F2F4F7"><tr>
<td align="center" style="padding:24px 12px 32px">
<table role="presentation" width="100%" cellpadding="0" cellspacing="0"
style="max-width:560px;background:#FFFFFF;border-radius:16px;text-align:left">
${row(
  `<table role="presentation" cellpadding="0" cellspacing="0"><tr>
<td><img src="${ownAddress()}/static/assets/larderix_icon_green.png" width="28" height="28" alt="" style="display:block"></td>
<td style="${FONT};padding-left:8px;font-size:16px;font-weight:bold;color:#0B7A52">Larderix</td></tr></table>`,
  '28px 32px 20px',
)}
${row(`<h1 style="${FONT};margin:0;font-size:24px;line-height:32px;color:#333333">${escapeHtml(title)}</h1>`, '0 32px 12px')}
${code ? row(codeAsHtml(code)) : ''}
${paragraphs.map(text => row(`<p style="${TEXT};margin:0">${escapeHtml(text)}</p>`)).join('\n')}
${items.map(item => row(itemAsHtml(item))).join('\n')}
${button ? row(buttonAsHtml(button), '8px 32px 16px') : ''}
<tr><td height="16"></td></tr></table>
${confirmation ? footnoteAsHtml(CONFIRMING, { label: 'Confirm my address', address: confirmation }) : ''}
${unsubscribing ? footnoteAsHtml(unsubscribing.reason, { label: 'Stop these mails', address: unsubscribing.address }) : ''}
</td></tr></table></body></html>`;
};
