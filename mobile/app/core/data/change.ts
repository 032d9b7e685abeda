// To change what the household shares: the change is stored on the device, shown on all screens at
// once, and sent as soon as there is a connection.

export { answerOrWait, change, changeOrWait, createdBy } from './inside/changes/change';

// Each kind of change tells which records it changes, what screens show, and how it is sent. To let
// people write notes on their receipts, this would be all:
//
//     const NOTE = defineChange<{ id: string; note: string }>({
//       name: 'invoice note',
//       recordIds: ({ id }) => [`InvoiceNode:${id}`],
//       fields: ({ note }) => ({ note }),
//       send: ({ id, note }, post) => post(SET_NOTE_MUTATION, { invoiceId: id, note }),
//     });
//
//     change(NOTE, { id, note });
//
// From then on, every screen shows the new value, whichever query has brought the receipt there.
// Purchases and list items have kinds to which another field is added: the README names them.

export {
  type Answer,
  type ChangeKind,
  defineChange,
  NotYet,
  PAUSE_AFTER_LAST_PRESS_MS,
  type Post,
} from './inside/changes/changeKinds';
export {
  changeOfCache,
  changeOfDeletion,
  changeOfList,
  changeOfRecordFields,
  changeOfRecords,
  type ShownChange,
} from './inside/requests/shownChange';

// Lists that contain records because of their fields, such as what is frozen, follow each change of
// these. So a kind of change needn't know which lists there are.

export { defineDependentLists, type FieldChange } from './inside/changes/dependentLists';

// Some records are computed from others, such as carts from the shopping list.

export { defineConsequences } from './inside/changes/consequences';

// New records have an id of this device until they are saved.

export { isSaved, NEVER_SAVED, newId, withDeviceId } from './inside/changes/newIds';

// Up to when the user has seen what others did, for changes that must not concern what came later.

export { lastSeenTime } from './inside/upToDate/answerVersions';
export { secondsSince } from './inside/upToDate/serverTime';
