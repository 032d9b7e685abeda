/*
 * Turns the sections of the list into text for the clipboard or into an HTML page for the printer.
 * Both ways read a row through `describe`, so they agree on its name, quantity and tick. The text
 * is then joined line by line, while the page is built from a flat run of heading and row blocks
 * that is cut into columns. Errors while copying or printing are logged and not passed on, so a
 * caller can't tell from the promise whether it worked.
 */
import { logError } from '../core/logging/log';
import { html, type Markup } from '../core/sharing/html';
import { ToastService } from '../core/toast/toastService';
import { getImage } from '../core/utils/images';
import { copyText } from '../platform/otherApps/clipboard';
import { printPage } from '../platform/otherApps/print';
import {
  getEntryTitle,
  getShoppingListItemQuantity,
  isTicked,
  type SlItemEdge,
} from '../shoppingList/listItems';
import type { ListSection } from './listSections';

type List = readonly ListSection<SlItemEdge>[];

type Row = List[number]['rows'][number];

function describe({ entry }: Row) {
  // A lone dash here means that there is no quantity. It becomes an empty string, so that both
  // outputs can leave the quantity out with a simple `&&`.
  const quantity = getShoppingListItemQuantity(entry);
  return {
    name: getEntryTitle(entry),
    quantity: quantity === '-' ? '' : quantity,
    isCompleted: isTicked(entry),
  };
}

function toText(row: Row) {
  const { name, quantity, isCompleted } = describe(row);
  // The line break stands in front, so rows can follow the title without a separator. A quantity
  // of '2 cartons' gives ' - Milk (2 cartons)', and an empty one adds nothing, not even brackets.
  return `\n ${isCompleted ? '✓' : '-'} ${name}${quantity && ` (${quantity})`}`;
}

export async function copySlItems(list: List) {
  try {
    const sections = list.map(({ title, rows }) => `${title}${rows.map(toText).join('')}\n\n`);
    await copyText(sections.join(''));
    // Reached only when the clipboard has accepted the text, because a rejection jumps to the
    // `catch`.
    ToastService.showToast('Copied to clipboard');
  } catch (error) {
    logError(error);
  }
}

const toHeaderBlock = (title: string) => html`<h2>${title}</h2>`;

function toRowBlock(row: Row) {
  const { name, quantity, isCompleted } = describe(row);
  return html`
  <p class="${isCompleted && 'completed'}">
    <i>${isCompleted && '✓'}</i>
    <span>${quantity && html`<small>${quantity}</small>&ensp;&ensp;`}${name}</span>
  </p>`;
}

function toColumns(blocks: Markup[]) {
  // Up to 34 blocks stand in one column, 35 to 51 in two, and 52 or more in three.
  const count = blocks.length > 51 ? 3 : blocks.length > 34 ? 2 : 1;
  // Neighbouring columns share the same cut, so no block is lost or printed twice, whatever the
  // rounding. With 52 blocks the cuts are 0, 17, 34 and 52.
  const cut = (column: number) => Math.floor((blocks.length * column) / count);
  // The result has three columns in each case. With a single one, the later cuts lie at or beyond
  // the end, and `slice` returns empty arrays for them.
  return [0, 1, 2].map(column => blocks.slice(cut(column), cut(column + 1)));
}

// Without `print-color-adjust`, browsers don't print the green background of the ticks.
const STYLE = html`
  <style>
    body { color: #333; font-family: Lato-Bold, Lato, sans-serif; print-color-adjust: exact; -webkit-print-color-adjust: exact; }
    h1 { font-size: 18px; }
    h1 img { width: 22px; height: 22px; vertical-align: middle; }
    table { width: 100%; }
    th { text-align: left; vertical-align: top; }
    th:not(:last-child) { padding-right: 50px; }
    h2 { margin: 17px 0 0; border-bottom: 1px solid #eee; color: #666; font: 13px Lato, sans-serif; }
    p { margin: 0; padding-top: 3px; font-size: 11px; }
    i { display: inline-block; box-sizing: content-box; width: 12px; height: 8px; border: 1px solid #ccc; border-radius: 3px; }
    span { padding-left: 10px; }
    small { font: 11px Lato-Regular, Lato, sans-serif; }
    .completed i { width: 13px; height: 9px; margin-right: 1px; border: 0; background: #11cd86; color: white; font: 8px/9px sans-serif; text-align: center; }
    .completed span { color: #999; text-decoration: line-through; }
  </style>`;

export function toShoppingListPage(list: List) {
  // Headings and rows go into one flat array, because the columns are measured in blocks of either
  // kind.
  const blocks = list.flatMap(({ title, rows }) => [toHeaderBlock(title), ...rows.map(toRowBlock)]);
  return html`<!DOCTYPE html>
<html>
  <head><meta charset="utf-8"><title>Shopping List</title>${STYLE}</head>
  <body>
    <h1><img src="${getImage('assets/larderix_icon_green.png')}" alt=""> Shopping List</h1>
    <table><tr>${toColumns(blocks).map(column => html`<th>${column}</th>`)}</tr></table>
  </body>
</html>`.text;
}

export async function printSlItems(list: List) {
  try {
    await printPage(toShoppingListPage(list));
  } catch (error) {
    logError(error);
  }
}
