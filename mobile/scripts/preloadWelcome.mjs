// Tells the page of a build for browsers which file is the welcome screen's picture. The name
// changes with the picture.
import { globSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const [folder] = process.argv.slice(2);
const [picture] = globSync('assets/assets/images/welcome.*.svg', { cwd: folder });
if (!picture) throw new Error('The build has no picture for the welcome screen');
const page = join(folder, 'index.html');
writeFileSync(page, readFileSync(page, 'utf8').replace('content=""', `content="/${picture}"`));
