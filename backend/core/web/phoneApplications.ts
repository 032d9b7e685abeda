import type { ServerResponse } from 'node:http';
import { settings } from '../settings.ts';

/** What phones ask for before they open a service's links in its application. */
const ASSOCIATIONS: Record<string, () => object | undefined> = {
  'assetlinks.json': () =>
    settings.androidFingerprints.length > 0
      ? [
          {
            relation: ['delegate_permission/common.handle_all_urls'],
            target: {
              namespace: 'android_app',
              package_name: settings.applicationId,
              sha256_cert_fingerprints: settings.androidFingerprints,
            },
          },
        ]
      : undefined,
  'apple-app-site-association': () =>
    settings.appleTeamId
      ? {
          applinks: {
            details: [
              {
                appIDs: [`${settings.appleTeamId}.${settings.applicationId}`],
                components: [{ '/': '/links/*' }],
              },
            ],
          },
        }
      : undefined,
};

export function servePhoneAssociation(name: string, response: ServerResponse) {
  const association = Object.hasOwn(ASSOCIATIONS, name) && ASSOCIATIONS[name]();
  if (!association) return response.writeHead(404).end();
  response.writeHead(200, { 'content-type': 'application/json' });
  response.end(JSON.stringify(association));
}
