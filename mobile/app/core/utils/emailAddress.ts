const LOCAL_RUN = String.raw`[^<>()[\]\\.,;:\s@"]+`;
const LOCAL_RUN_WITHOUT_PLUS = String.raw`[^<>()[\]\\.,;:\s@"+]+`;
const DOMAIN = String.raw`(\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,})`;
const emailPattern = (firstRun: string) =>
  new RegExp(String.raw`^(${firstRun}(\.${LOCAL_RUN})*|".+")@${DOMAIN}$`);

const EMAIL = emailPattern(LOCAL_RUN);
const STORE_CONNECTION_EMAIL = emailPattern(LOCAL_RUN_WITHOUT_PLUS);

export const isValidEmail = (value: unknown) => EMAIL.test(String(value).toLowerCase());

/** Some retailers refuse addresses such as "ann+shop@example.com". */
export const isValidEmailStoreConnection = (value: unknown) =>
  STORE_CONNECTION_EMAIL.test(String(value).toLowerCase());
