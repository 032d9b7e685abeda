import { runTestFiles } from '../.ci/runTestFiles.mts';

await runTestFiles({ gigabytes: 0.5, part: 0.75 });
