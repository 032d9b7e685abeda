import { Asset } from 'expo-asset';
import type { LoadFonts } from './loadFonts.types';

const STYLES = 'fonts';

// The files come over the network: texts show at once in the system's face and change when they are here.
const ruleOf = ([family, file]: [string, number]) =>
  `@font-face { font-display: swap; font-family: ${family}; src: url("${Asset.fromModule(file).uri}") }`;

export const loadFonts: LoadFonts = async files => {
  // They came with the page as it was last seen.
  if (document.getElementById(STYLES)) return;
  const styles = document.createElement('style');
  styles.id = STYLES;
  styles.textContent = Object.entries(files).map(ruleOf).join('\n');
  document.head.append(styles);
};

/** The browser loads a font that has failed again only if its rule is inserted anew. */
function declareLostFontsAgain() {
  if (![...document.fonts].some(({ status }) => status === 'error')) return;
  for (const sheet of document.styleSheets) {
    [...sheet.cssRules].forEach((rule, place) => {
      if (!(rule instanceof CSSFontFaceRule)) return;
      sheet.deleteRule(place);
      sheet.insertRule(rule.cssText, place);
    });
  }
}

window.addEventListener('online', declareLostFontsAgain);
