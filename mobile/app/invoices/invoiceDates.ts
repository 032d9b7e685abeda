import dayjs from 'dayjs';
import type { Maybe } from '../core/utils/maybe';

type Dated = { purchaseDate?: Maybe<string>; recordedAt?: Maybe<string> };

/** Receipts don't always say when they were printed; then the day counts on which they arrived. */
export const dateOf = ({ purchaseDate, recordedAt }: Dated) => dayjs(purchaseDate ?? recordedAt);

/** "Today", "Last Tuesday", and the date for what lies further back. */
export function calendarDay(date: dayjs.Dayjs) {
  const days = date.startOf('day').diff(dayjs().startOf('day'), 'day');
  if (days === 0) return 'Today';
  if (days === 1) return 'Tomorrow';
  if (days === -1) return 'Yesterday';
  if (days > 1 && days < 7) return date.format('dddd');
  if (days < -1 && days > -7) return `Last ${date.format('dddd')}`;
  return date.format('MMMM DD, YYYY');
}

type Row<Edge> = { type: 'month'; title: string; key: string } | { type: 'invoice'; edge: Edge };

/** The invoices in their order, each month under its name. */
export function byMonth<Edge extends { node: Dated }>(edges: readonly Edge[]): Row<Edge>[] {
  const months = Map.groupBy(edges, ({ node }) => dateOf(node).startOf('month').valueOf());
  return [...months].flatMap(([month, invoices]) => [
    { type: 'month' as const, title: dayjs(month).format('MMMM'), key: `month ${month}` },
    ...invoices.map(edge => ({ type: 'invoice' as const, edge })),
  ]);
}
