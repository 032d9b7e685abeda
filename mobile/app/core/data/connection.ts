// For the live channel and the session: what others have changed arrives, the connection gets lost
// and comes back, and somebody signs out while changes wait.

export { countWaitingChanges } from './inside/changes/changeProgress';
export { rootChanges, sendChangesInBackground } from './inside/changes/changesFlow';
export { giveUpStuckChanges } from './inside/changes/patience';
export { sendChanges, sendChangesNow } from './inside/changes/sendChanges';
export { willBeSent } from './inside/changes/unsentChanges';
export { whileDeletingAccount } from './inside/requests/accountDeletion';
export { getDeviceUUID, initializeDeviceUUID } from './inside/requests/deviceUuid';
export { householdChanged, type News, receiveNews } from './inside/upToDate/answerVersions';
export {
  invalidateAnswers,
  noteWholeChange,
  resendStuckQueries,
} from './inside/upToDate/newestAnswers';
export { serverTime } from './inside/upToDate/serverTime';
