import type { Page } from 'playwright-core';

/** Texts may touch each other a little: letters are smaller than their lines. */
const TOUCH_PX = 4;

/**
 * Returns the texts on the screen that are cut off, broken inside a word, or covered by another
 * text.
 */
export const spoiltTexts = (page: Page) =>
  page.evaluate(touch => {
    type Text = { text: string; element: Element; box: DOMRect; scroller: Element | null };

    const isHidden = (element: Element) =>
      !element.checkVisibility({ opacityProperty: true, visibilityProperty: true }) ||
      !!element.closest('[aria-hidden=true], [inert], .skipLink');

    const words = (element: Element) =>
      [...element.childNodes].filter(
        node => node.nodeType === Node.TEXT_NODE && /\p{L}|\d/u.test(node.textContent ?? ''),
      );

    const boxOf = (node: Node) => {
      const range = document.createRange();
      range.selectNodeContents(node);
      return range.getBoundingClientRect();
    };

    /**
     * The lists and pages around a text can be scrolled to it; other views that clip it cut it off.
     */
    function clippedBy(element: Element, box: DOMRect) {
      for (let around: Element | null = element; around; around = around.parentElement) {
        const { overflowX, overflowY } = getComputedStyle(around);
        const isScroller = /auto|scroll/.test(overflowX + overflowY);
        const { top, bottom, left, right } = around.getBoundingClientRect();
        if (isScroller) return { scroller: around, isCut: false };
        // A title that is only there for screen readers.
        if (right - left <= 1) return undefined;
        if (overflowY === 'visible' && overflowX === 'visible') continue;
        const isOutside =
          box.bottom < top || box.top > bottom || box.right < left || box.left > right;
        if (isOutside) return undefined;
        if (
          box.top < top - touch ||
          box.bottom > bottom + touch ||
          box.left < left - touch ||
          box.right > right + touch
        )
          return { scroller: null, isCut: true };
      }
      return { scroller: null, isCut: false };
    }

    /** Very long words have to be broken somewhere. */
    function brokenWord(node: Node) {
      const range = document.createRange();
      const words = (node.textContent ?? '').matchAll(/(?<![\p{L}@./])\p{L}{2,14}(?![\p{L}@./])/gu);
      for (const { 0: word, index } of words) {
        range.setStart(node, index);
        range.setEnd(node, index + word.length);
        if (new Set([...range.getClientRects()].map(({ top }) => top)).size > 1) return word;
      }
      return undefined;
    }

    const faults: string[] = [];
    const texts: Text[] = [];
    for (const element of document.querySelectorAll('#root *, [role=dialog] *')) {
      for (const node of words(element)) {
        const box = boxOf(node);
        if (!box.width || isHidden(element)) continue;
        if (box.bottom < 0 || box.top > innerHeight || box.right < 0 || box.left > innerWidth)
          continue;
        const clipped = clippedBy(element, box);
        if (!clipped) continue;
        const text = node.textContent ?? '';
        const broken = brokenWord(node);
        if (broken) faults.push(`broken: ${broken}`);
        if (clipped.isCut) faults.push(`cut off: ${text}`);
        else texts.push({ text, element, box, scroller: clipped.scroller });
      }
    }
    texts.forEach((one, place) => {
      for (const other of texts.slice(place + 1)) {
        if (one.scroller !== other.scroller) continue;
        // Parts of one paragraph flow around each other.
        if (one.element.contains(other.element)) continue;
        const width =
          Math.min(one.box.right, other.box.right) - Math.max(one.box.left, other.box.left);
        const height =
          Math.min(one.box.bottom, other.box.bottom) - Math.max(one.box.top, other.box.top);
        if (width > touch && height > touch)
          faults.push(`on each other: ${one.text} | ${other.text}`);
      }
    });
    return faults;
  }, TOUCH_PX);
