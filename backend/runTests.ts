import { runTestFiles } from '../.ci/runTestFiles.mts';

// The tests of the application and the journeys run meanwhile.
await runTestFiles({ gigabytes: 0.5, part: 0.5 });
