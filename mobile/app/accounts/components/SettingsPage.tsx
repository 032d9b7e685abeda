import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Loading } from '../../components/waiting/Loading';
import { COLUMN } from '../../core/theme/rows';
import { RefreshControl } from '../../platform/controls/RefreshControl';

type Props = Pick<
  ComponentProps<typeof SimpleHeader>,
  'title' | 'backButtonText' | 'bottomBorder' | 'right'
> & {
  /** The page's data are still loading. */
  isLoading?: boolean;
  /** Called when the user pulls the page down to refresh it. */
  onRefresh?: () => void;
  children: ReactNode;
};

/** The layout of a settings page: a header above a list of limited width. */
export const SettingsPage = ({ isLoading, onRefresh, children, ...header }: Props) => (
  <View style={styles.screen}>
    <SimpleHeader {...header} />
    {isLoading ? (
      <Loading />
    ) : (
      <ScrollView
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={styles.list}
        keyboardShouldPersistTaps="handled"
        refreshControl={onRefresh && <RefreshControl onRefresh={onRefresh} />}
      >
        {children}
      </ScrollView>
    )}
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: { ...COLUMN, paddingBottom: 40, paddingTop: 5 },
});
