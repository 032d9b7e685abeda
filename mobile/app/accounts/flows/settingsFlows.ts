import { all, call, fork, put, race, take } from 'typed-redux-saga';
import {
  HOUSEHOLD_SETTING_UPDATE_SKIPPED,
  HOUSEHOLD_SETTING_UPDATED,
  LOGOUT,
  UPDATE_HOUSEHOLD_SETTING,
  UPDATE_USER_SETTING,
  USER_SETTING_UPDATE_SKIPPED,
  USER_SETTING_UPDATED,
} from '../../core/actions/actionTypes';
import { client } from '../../core/graphql/client';
import { request } from '../../core/graphql/send';
import { saveInOrder } from '../../core/session/savesInOrder';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { knownUser } from '../../core/user/currentUser';
import {
  UPDATE_HOUSEHOLD_MUTATION,
  USER_QUERY,
  USER_SETTING_MUTATION,
} from '../../core/user/userCatalog';

type Value = string | number | boolean | null | undefined;
type Change = { name: string; value: Value };

/**
 * A group of settings: the field of the cached user that contains them, and how to save one of
 * them.
 */
type Kind = {
  record: 'userSetting' | 'household';
  save: (change: Change) => Promise<void>;
  updated: string;
  skipped: string;
};

const USER_SETTINGS: Kind = {
  record: 'userSetting',
  async save({ name, value }) {
    expectSuccess(await request(USER_SETTING_MUTATION, { [name]: value }));
  },
  updated: USER_SETTING_UPDATED,
  skipped: USER_SETTING_UPDATE_SKIPPED,
};

const HOUSEHOLD_SETTINGS: Kind = {
  record: 'household',
  async save({ name, value }) {
    expectSuccess(await request(UPDATE_HOUSEHOLD_MUTATION, { [name]: value }));
  },
  updated: HOUSEHOLD_SETTING_UPDATED,
  skipped: HOUSEHOLD_SETTING_UPDATE_SKIPPED,
};

function shownValue({ record }: Kind, name: string) {
  const settings = knownUser()?.[record];
  if (!settings) throw new Error(`No ${record} is known yet`);
  return (settings as Record<string, unknown>)[name] as Value;
}

const show = ({ record }: Kind, { name, value }: Change) =>
  client.cache.updateQuery(
    { query: USER_QUERY },
    known =>
      known?.me && {
        ...known,
        me: { ...known.me, [record]: { ...known.me[record], [name]: value } },
      },
  );

function* followChanges(actionType: string, kind: Kind) {
  /**
   * For each setting that is being saved: the latest change, and the value that the back end has.
   */
  const latest = new Map<string, Change>();
  const stored = new Map<string, Value>();

  function* save(change: Change) {
    const { name, value } = change;
    try {
      yield* call(saveInOrder, [`${kind.record} ${name}`], () => kind.save(change));
      stored.set(name, value);
      yield* put({ type: kind.updated });
    } catch (error) {
      showFailure(error);
    }
    if (latest.get(name) !== change) return;
    // Runs after a success, too: an older answer may have overwritten the setting in the cache.
    show(kind, { name, value: stored.get(name) });
    latest.delete(name);
  }

  while (true) {
    const { payload: change } = yield* take<{ type: string; payload: Change }>(actionType);
    try {
      const shown = shownValue(kind, change.name);
      if (shown === change.value) {
        yield* put({ type: kind.skipped });
        continue;
      }
      if (!latest.has(change.name)) stored.set(change.name, shown);
      latest.set(change.name, change);
      show(kind, change);
      yield* fork(save, change);
    } catch (error) {
      showFailure(error);
    }
  }
}

function* updateUserSettingFlow() {
  yield* followChanges(UPDATE_USER_SETTING, USER_SETTINGS);
}

function* updateHouseholdSetting() {
  yield* followChanges(UPDATE_HOUSEHOLD_SETTING, HOUSEHOLD_SETTINGS);
}

/** Shows a changed setting at once, saves it, and restores the old value when that fails. */
export function* rootSettings() {
  while (true) {
    // Signing out ends these flows, so that a waiting change isn't sent for the next user.
    yield* race([all([call(updateUserSettingFlow), call(updateHouseholdSetting)]), take(LOGOUT)]);
  }
}
