// Compiles the phones' scripts, so that whatever their JavaScript engine doesn't
// understand is noticed.
import { execFileSync } from 'node:child_process';
import { globSync, rmSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';

const FOLDERS = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };

const reactNative = createRequire(import.meta.resolve('react-native/package.json'));
const compiler = join(
  dirname(reactNative.resolve('hermes-compiler/package.json')),
  'hermesc',
  FOLDERS[process.platform],
  'hermesc',
);
// The compiler puts a new file in the place of this one, so it can't be the null device: whoever is
// root would lose that.
const output = 'dist-ios/checked.hbc';
for (const scripts of globSync('dist-ios/_expo/static/js/ios/*.js')) {
  execFileSync(compiler, ['-O0', '-w', '-emit-binary', '-out', output, scripts], {
    stdio: 'inherit',
  });
}
rmSync(output, { force: true });
