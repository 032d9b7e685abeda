import type { InstallNewVersion } from './installNewVersion.types';

export const installNewVersion: InstallNewVersion = async () => window.location.reload();
