import type { DownloadFonts, LoadFont, LoadFonts } from './loadFonts.types';

// In a browser, importing a file gives its address. Until the files are downloaded, texts are shown
// in the system's font.
const ruleOf = ([family, address]: [string, unknown]) =>
  // Each file has one weight. Without this range, browsers would thicken the letters of
  // bold texts once more.
  `@font-face { font-display: swap; font-family: ${family}; font-weight: 1 1000; src: url("${address}") }`;

export const loadFonts: LoadFonts = async files => {
  const styles = document.createElement('style');
  styles.textContent = Object.entries(files).map(ruleOf).join('\n');
  document.head.append(styles);
};

export const loadFont: LoadFont = async (family, file) => {
  await loadFonts({ [family]: file });
  await document.fonts.load(`1em ${family}`);
};

export const downloadFonts: DownloadFonts = families => {
  // After a failure, the texts themselves ask for their font again.
  for (const family of families) document.fonts.load(`1em ${family}`).catch(() => {});
};

/** After a failure, browsers load a font again only if its rule is inserted again. */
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
