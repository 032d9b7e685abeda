type WithTemporal = { Temporal?: { Now: { timeZoneId(): string } } };

/**
 * Returns a name such as "America/New_York". The first use of `Intl` keeps a slow phone busy for
 * 150 ms. Phones and some browsers have no `Temporal` yet.
 */
export const timeZone = () =>
  (globalThis as WithTemporal).Temporal?.Now.timeZoneId() ??
  Intl.DateTimeFormat().resolvedOptions().timeZone;
