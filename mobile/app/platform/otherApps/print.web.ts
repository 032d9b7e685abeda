import type { PrintPage } from './print.types';

// Prints from a hidden frame, so that the application isn't printed as well.
export const printPage: PrintPage = async page => {
  const frame = document.createElement('iframe');
  frame.style.cssText = 'position: fixed; width: 0; height: 0; border: 0';
  frame.srcdoc = page;
  const loaded = new Promise(resolve => frame.addEventListener('load', resolve));
  document.body.append(frame);
  await loaded;
  const { contentWindow } = frame;
  contentWindow?.addEventListener('afterprint', () => frame.remove());
  contentWindow?.print();
};
