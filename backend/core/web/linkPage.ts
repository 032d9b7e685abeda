import type { ServerResponse } from 'node:http';

const page = (title: string, body: string) => `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<meta name="robots" content="noindex"><title>${title}</title><style>
body { background: #F2F4F7; color: #333; font: 16px/24px Lato, 'Helvetica Neue', Helvetica, Arial, sans-serif; margin: 0; padding: 48px 16px; }
main { background: white; border-radius: 16px; margin: auto; max-width: 400px; padding: 32px; text-align: center; }
img { display: block; margin: 0 auto 16px; }
form { margin: 0; }
label { display: block; font-size: 14px; font-weight: bold; margin: 0 0 16px; text-align: left; }
input { background: #F2F4F7; border: 0; border-radius: 8px; box-sizing: border-box; display: block; font: inherit;
  font-size: 16px; font-weight: normal; margin-top: 4px; padding: 12px; text-overflow: ellipsis; width: 100%; }
fieldset { border: 0; margin: 0 0 24px; padding: 0; }
fieldset label { align-items: center; display: flex; font-size: 16px; font-weight: normal; gap: 12px; margin: 0; padding: 10px 0; }
fieldset input { flex: none; height: 20px; margin: 0; width: 20px; }
.problem { color: #C4320A; }
h1, p { text-wrap: balance; }
h1 { font-size: 24px; line-height: 32px; margin: 0 0 12px; }
p { margin: 0 0 24px; }
button, a { background: #0B7A52; border: 0; border-radius: 24px; box-sizing: border-box; color: white; cursor: pointer;
  display: block; font: inherit; font-weight: bold; padding: 12px 24px; text-decoration: none; width: 100%; }
</style></head><body><main>
<img src="/static/assets/larderix_icon_green.png" width="48" height="48" alt="">
<h1>${title}</h1>${body}</main></body></html>`;

/**
 * Answers with a page for whoever opens a link from a mail. Its title and body are HTML.
 * What such a link does is only done after another press on a button: virus scanners open
 * every link in a mail.
 */
export const answerLink = (response: ServerResponse, status: number, title: string, body: string) =>
  response
    .writeHead(status, {
      'content-type': 'text/html; charset=utf-8',
      'cache-control': 'no-store',
      // The address of the page opens an account. Otherwise, proxies would log it with each
      // picture on the page.
      'referrer-policy': 'origin',
    })
    .end(page(title, body));
