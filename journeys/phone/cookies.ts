type Cookie = { name: string; value: string; path?: string; expires?: string };

const ISO_DATE = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}(Z|[+-]\d\d:\d\d)$/;
const COOKIE_NAME = /^(?!\$)[\w!#%&'*+.^`|~$-]+$/;

/** The cookies of all web views, with the rules of Android's part of the cookie package. */
export class Cookies {
  private readonly kept = new Map<string, Cookie & { host: string; path: string }>();

  /** Returns the text of the `Cookie` header for a request to this address. */
  headerFor(address: string) {
    const { host, pathname } = new URL(address);
    return [...this.kept.values()]
      .filter(cookie => cookie.host === host && `${pathname}/`.startsWith(cookie.path))
      .map(({ name, value }) => `${name}=${value}`)
      .join('; ');
  }

  /** Keeps the cookies of an answer's `Set-Cookie` headers. */
  take(address: string, headers: readonly string[]) {
    for (const header of headers) {
      const [, name, value] = /^([^=]+)=([^;]*)/.exec(header) as RegExpExecArray;
      const path = /; *path=([^;]+)/i.exec(header)?.[1];
      if (/; *max-age=0/i.test(header)) this.kept.delete(this.keyOf(address, { name, path }));
      else this.keep(address, { name, value, path });
    }
  }

  /** What the package's `set` does on Android. Throws the reason for which it refuses a cookie. */
  set(address: string, cookie: Cookie) {
    if (!COOKIE_NAME.test(cookie.name)) throw new Error('unsupported characters in a cookie name');
    if (cookie.value.includes(';')) throw new Error('Cookie value must not contain ";"');
    if (cookie.path && !cookie.path.startsWith('/')) {
      throw new Error('Cookie path must start with "/"');
    }
    if (cookie.expires && !ISO_DATE.test(cookie.expires)) {
      throw new Error('Cookie expires must be a valid ISO 8601 date');
    }
    this.keep(address, cookie);
  }

  /** What the package's `get` returns on Android, where Java reads the cookies. */
  describe(address: string) {
    const header = this.headerFor(address);
    const cookies = header ? header.split('; ') : [];
    return Object.fromEntries(
      cookies.map(text => {
        const [name, ...value] = text.split('=');
        if (value.length === 0) throw new Error('Invalid cookie name-value pair');
        return [name, { name, value: value.join('=').replace(/^"(.*)"$/, '$1') }];
      }),
    );
  }

  clear() {
    this.kept.clear();
  }

  private keyOf(address: string, { name, path = '/' }: Pick<Cookie, 'name' | 'path'>) {
    return `${new URL(address).host}${path} ${name}`;
  }

  private keep(address: string, cookie: Cookie) {
    const { host } = new URL(address);
    this.kept.set(this.keyOf(address, cookie), { ...cookie, host, path: cookie.path ?? '/' });
  }
}
