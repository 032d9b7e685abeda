import { type AnalyticsClient, createAnalyticsClient } from '../../platform/services/analytics';
import { settings } from '../../platform/settings/settings';
import { environment } from '../environment';
import { logError, logger } from '../logging/log';
import { type EventKey, TRACKING_MAP } from './trackingMap';

const TRACKING_PROPERTY_RENAMES: Readonly<Record<string, string>> = {
  screen: 'screen_name',
  came_from: 'screen_name',
  item_count: 'count',
  items_count: 'count',
  selectedItems: 'count',
  imageCount: 'count',
  ingredient_count: 'count',
  currentContext: 'current_context',
  recipeId: 'recipe_id',
  step_name: 'name',
  product_position: 'position_in_row',
  recipe_position: 'position_in_row',
  row_title: 'title',
  recipe_title: 'title',
  location: 'locationName',
};

let client: Promise<AnalyticsClient | undefined> = Promise.resolve(undefined);

/**
 * Start-up doesn't wait for this: events that were sent earlier go out once the client is ready.
 */
export function initializeMixpanel() {
  if (settings.analyticsToken) {
    client = createAnalyticsClient(settings.analyticsToken).catch(error => {
      logError(error);
      return undefined;
    });
  }
  return client;
}

/** Returns nothing when the build has no analytics, or when the service could not be loaded. */
export const getMixpanelClient = () => client;

/**
 * Sends one event, named by a key of `TRACKING_MAP`. Callers don't wait for it, and never see an
 * error.
 */
export function track(event: EventKey, properties: Readonly<Record<string, unknown>> = {}) {
  if (environment.isTest()) return;
  if (!Object.hasOwn(TRACKING_MAP, event)) {
    logger.error(`Unsupported analytics event ${event}.`);
    return;
  }
  const sent = Object.fromEntries(
    Object.entries(properties).map(([name, value]) => [
      TRACKING_PROPERTY_RENAMES[name] ?? name,
      value,
    ]),
  );
  logger.log(event, sent);
  if (environment.isDev()) return;
  client.then(service => service?.track(event, sent)).catch(logger.error);
}

/** Tells the service that this installation's earlier events belong to the new account. */
export async function createAlias(userId: string) {
  if (environment.isDev()) return;
  try {
    const service = await client;
    service?.alias(userId, await service.getDistinctId());
  } catch (error) {
    logError(error);
  }
}
