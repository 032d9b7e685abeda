const WHITE = 1;

const uint32 = (number: number) => [24, 16, 8, 0].map(shift => (number >>> shift) & 255);

function crc32(bytes: readonly number[]) {
  let sum = ~0;
  for (const byte of bytes) {
    sum ^= byte;
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 ? 0xedb88320 : 0);
  }
  return ~sum;
}

function adler32(bytes: readonly number[]) {
  let [low, high] = [1, 0];
  for (const byte of bytes) {
    low = (low + byte) % 65521;
    high = (high + low) % 65521;
  }
  return (high << 16) | low;
}

function chunk(type: string, data: readonly number[]) {
  const content = [...Array.from(type, letter => letter.charCodeAt(0)), ...data];
  return [...uint32(data.length), ...content, ...uint32(crc32(content))];
}

/**
 * PNG requires a compressed format; this writes the data uncompressed, as one block of up to 64 kB.
 */
function store(bytes: readonly number[]) {
  const { length } = bytes;
  const lengths = [length, ~length].flatMap(number => [number & 255, (number >> 8) & 255]);
  return [0x78, 1, 1, ...lengths, ...bytes, ...uint32(adler32(bytes))];
}

/**
 * Draws a small square black-and-white picture and returns it as a PNG in Base64, because phones
 * have no canvas.
 */
export function drawPng(width: number, isBlack: (x: number, y: number) => boolean) {
  const rows: number[] = [];
  for (let y = 0; y < width; y++) {
    rows.push(0); // The PNG filter of this row: none.
    for (let start = 0; start < width; start += 8) {
      let byte = 0;
      for (let x = start; x < start + 8; x++) {
        byte = (byte << 1) | (x < width && isBlack(x, y) ? 0 : WHITE);
      }
      rows.push(byte);
    }
  }
  const png = [
    ...[0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a],
    // One bit per pixel, greyscale.
    ...chunk('IHDR', [...uint32(width), ...uint32(width), 1, 0, 0, 0, 0]),
    ...chunk('IDAT', store(rows)),
    ...chunk('IEND', []),
  ];
  return btoa(String.fromCharCode(...png));
}
