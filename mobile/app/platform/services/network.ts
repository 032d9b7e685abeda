import { getNetworkStateAsync } from 'expo-network';

export const isConnectedToNetwork = async () => (await getNetworkStateAsync()).isConnected === true;
