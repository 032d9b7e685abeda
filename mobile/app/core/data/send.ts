// To send something whose answer is needed now. What people change is sent by `change.ts`.

export { report, request, send } from './inside/requests/send';
