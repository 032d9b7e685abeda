import { FontDisplay, loadAsync } from 'expo-font';
import type { LoadFonts } from './loadFonts.types';

// The files come over the network: texts show at once in the system's face and change when they are here.
export const loadFonts: LoadFonts = async files => {
  const swapping = Object.entries(files).map(([family, uri]) => [
    family,
    { uri, display: FontDisplay.SWAP },
  ]);
  loadAsync(Object.fromEntries(swapping)).catch(() => {
    // The system's face stays.
  });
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
