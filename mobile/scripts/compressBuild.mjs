// Writes compressed twins beside the files of a build for browsers, which the back end serves to
// whoever accepts them: Brotli over HTTPS and on this machine, gzip elsewhere.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const compressions = {
  br: file =>
    promisify(brotliCompress)(file, {
      params: { [constants.BROTLI_PARAM_SIZE_HINT]: file.length },
    }),
  gz: file => promisify(gzip)(file, { level: constants.Z_BEST_COMPRESSION }),
};

const [folder] = process.argv.slice(2);
const names = readdirSync(folder, { recursive: true, encoding: 'utf8' });
await Promise.all(
  names
    .filter(name => /\.(js|css|html|json|svg|ttf|ico|wasm)$/.test(name))
    .flatMap(name =>
      Object.entries(compressions).map(async ([ending, compress]) => {
        const path = join(folder, name);
        writeFileSync(`${path}.${ending}`, await compress(readFileSync(path)));
      }),
    ),
);
