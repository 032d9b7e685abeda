import { Image } from 'react-native';

export const Logo = () => (
  <Image
    accessible={false}
    source={require('../../../assets/images/logo.png')}
    style={{ height: 57, width: 60 }}
  />
);
