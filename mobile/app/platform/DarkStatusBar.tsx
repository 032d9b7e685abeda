import { StatusBar } from 'expo-status-bar';

/** The application draws under the system's bar, on light ground. */
export const DarkStatusBar = () => <StatusBar style="dark" />;
