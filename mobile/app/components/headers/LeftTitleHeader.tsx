import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { LINE_GRAY } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { IconButton } from '../buttons/IconButton';

type Props = {
  title?: string;
  backButton?: boolean;
  rightButtons?: ReactNode;
  noBorder?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A screen's top bar with a large title on the left. */
export function LeftTitleHeader({ title, backButton, rightButtons, noBorder, style }: Props) {
  const navigation = useContext(NavigationContext);
  return (
    <SafeAreaView edges={['top']}>
      <View
        style={[styles.bar, backButton && styles.withBack, !noBorder && styles.bottomBorder, style]}
      >
        {backButton && (
          <IconButton
            activeOpacity={0.5}
            hitSlop={15}
            label="Back"
            name="angle-left"
            onPress={() => navigation?.goBack()}
            size={38}
            style={styles.back}
          />
        )}
        <Text
          accessibilityRole="header"
          style={[styles.title, !!rightButtons && styles.besideButtons]}
        >
          {title}
        </Text>
        {rightButtons}
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    flexDirection: 'row',
    // As high as with buttons, so that the title stays where it is when they disappear.
    minHeight: 51,
    paddingBottom: 5,
    paddingLeft: 10,
    paddingRight: 15,
  },
  withBack: { paddingLeft: 0 },
  bottomBorder: { borderBottomColor: LINE_GRAY, borderBottomWidth: 4 },
  back: { paddingLeft: 15, paddingRight: 20 },
  title: { ...TEXTS.page, ...FILLS_ROW, marginRight: 50 },
  besideButtons: { marginRight: 5 },
});
