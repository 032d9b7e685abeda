import sharp from 'sharp';
import { drawPng } from './drawPng';

test('the picture can be read by other programs', async () => {
  const isBlack = (x: number, y: number) => x === y || x === 12;
  const picture = sharp(Buffer.from(drawPng(13, isBlack), 'base64')).toColourspace('b-w');
  const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true });
  expect([info.width, info.height]).toEqual([13, 13]);
  const expected = Array.from({ length: 169 }, (_, i) =>
    isBlack(i % 13, Math.floor(i / 13)) ? 0 : 255,
  );
  expect([...data]).toEqual(expected);
});
