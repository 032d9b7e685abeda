import type { Entry } from './receiptEntries.ts';

// What the words in the rows of a receipt say about their amounts.

const TOTAL =
  /\b(tota+le?|tt?l|tot|x?balance|bal|due|to pay|zu zahlen|you pay|net sales|summe|gesamt\w*|net amount)\b/i;
const SUBTOTAL = /\b((sub|sous)\s?-?tota\w*|zwischensumme)\b/i;
/** What may stand beside "total", where "Total Raisin Bran" is a product. */
const BESIDE_TOTAL =
  /\b(grand|order|sales?|net|your|amount|now|for|a|payer|pay|to|due|balance|bal|inc(l|luding)? \w+|eur|usd|cad|aud|gbp|\d+|items?)\b/gi;
const TAX = /\b(tax\d?|vat|[g6][s5]t|hst|pst|qst|tps|tvq|mwst|tva)\b|\btaxa\w*\b.*%/i;
const PAID =
  /\b(tend(er(ed)?)?|change|cash|debit|credit|visa|master\s?card|amex|american express|discover|eftpos|payment|paid|gift card|girocard|ec-(karte|cash)|geg)\b/i;
const DEPOSIT =
  /\b(dep(\w{1,2}it)?|crv|crf|ehc|redemption|recycl(e|ing)|fees?|delivery|bag (charge|credit)|\w*pfand|leergut|consigne|statiegeld)\b/i;
const TOLD =
  /(^|\bsale\W+)reg(ular)?$|\b(reg(ular)? ?price|saved?|savings?|was|rrp|mark ?down|override)\b/i;

/** Asterisks are read as words without a vowel: "kkk BALANCE". */
const WORD = /\b(?=\w*[aeiou])[a-z]{3}/i;

const hasOnly = (text: string, key: RegExp) =>
  key.test(text) &&
  !WORD.test(text.replace(key, ' ').replace(BESIDE_TOTAL, ' ').replace(TOTAL, ' '));

export const isSubtotal = ({ text, amount }: Entry) =>
  amount !== undefined && hasOnly(text, SUBTOTAL);

export const isTotal = ({ text, amount }: Entry) =>
  amount !== undefined && !SUBTOTAL.test(text) && hasOnly(text, TOTAL);

export const isTax = (entry: Entry) =>
  entry.amount !== undefined && TAX.test(entry.text) && !isTotal(entry);

export const isPayment = ({ text, amount }: Entry) => amount !== undefined && PAID.test(text);

/** Deposits and fees belong to the sum, but nobody eats them. */
export const isFee = ({ text }: Entry) => DEPOSIT.test(text);

/** "DAIRY SUBTOTAL 6.48" stands among the products. */
export const isDepartmentSum = ({ text }: Entry) => SUBTOTAL.test(text);

/** The usual price, and what was saved, are only told. */
export const isTold = ({ text, amount = 0 }: Entry) => amount > 0 && TOLD.test(text);

/** "Instant savings 1.49" may be subtracted, and "You saved 1.49" never is. */
export const isSaving = ({ text, amount }: Entry) =>
  amount !== undefined && /^(?!.*\byou).*\bsavings?\b/i.test(text);
