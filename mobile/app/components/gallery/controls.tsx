import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import {
  ACTIVE_FILTER_BUTTON_STYLE,
  ACTIVE_FILTER_BUTTON_TEXT_STYLE,
  FILTER_BUTTON_STYLE,
  FILTER_BUTTON_TEXT_STYLE,
} from '../../core/filters/filterChips';
import { TEXT_DARK, WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { FilterButton } from '../buttons/FilterButton';
import { HeaderFilterButton } from '../buttons/HeaderFilterButton';
import {
  ThemeButton,
  ThemeButtonOutline,
  ThemeButtonOutlineSecondary,
  ThemeButtonText,
} from '../buttons/ThemeButton';
import { ThemeTabs } from '../headers/ThemeTabs';
import { CollapsibleContent } from '../lists/CollapsibleContent';
import { DatePicker } from '../pickers/DatePicker';
import { TimePicker } from '../pickers/TimePicker';
import { Loading } from '../waiting/Loading';
import type { GallerySection } from './gallerySection';

const nothing = () => {};

function Tabs({ tabs }: { tabs: string[] }) {
  const [tab, setTab] = useState(tabs[0]);
  return <ThemeTabs currentTab={tab} onChange={setTab} tabs={tabs} />;
}

function Chip({ label, prefix }: { label: string; prefix?: string }) {
  const [isActive, setActive] = useState(false);
  return (
    <FilterButton
      item={[label, label]}
      prefix={prefix}
      style={isActive ? ACTIVE_FILTER_BUTTON_STYLE : FILTER_BUTTON_STYLE}
      textStyle={isActive ? ACTIVE_FILTER_BUTTON_TEXT_STYLE : FILTER_BUTTON_TEXT_STYLE}
      updateFunction={() => setActive(!isActive)}
    />
  );
}

function Reported({ children }: { children: (report: (value: unknown) => void) => ReactNode }) {
  const [reported, setReported] = useState<unknown>();
  return (
    <>
      {children(setReported)}
      <Text style={styles.text}>Reported: {String(reported)}</Text>
    </>
  );
}

const spinner = <Loading color="white" size="small" spinner />;

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  icon: { marginRight: 8 },
  text: { ...TEXTS.text, padding: 8 },
  sectionTitle: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 16 },
});

export const controls: GallerySection[] = [
  {
    title: 'Buttons',
    pieces: [
      { name: 'ThemeButton', piece: <ThemeButton text="Add to pantry" /> },
      { name: 'gradient', piece: <ThemeButton gradient text="Start cooking" /> },
      {
        name: 'with an icon',
        piece: (
          <ThemeButton
            icon={<FontAwesome color="white" name="plus" size={16} />}
            iconStyle={styles.icon}
            text="Create a recipe"
          />
        ),
      },
      {
        name: 'busy',
        piece: <ThemeButton disabled icon={spinner} iconStyle={styles.icon} text="Saving" />,
      },
      { name: 'ThemeButtonOutline', piece: <ThemeButtonOutline text="Remove" /> },
      {
        name: 'with a colour',
        piece: <ThemeButtonOutline color={WARNING_RED} text="Delete plan" />,
      },
      {
        name: 'ThemeButtonOutlineSecondary',
        piece: <ThemeButtonOutlineSecondary text="Not now" />,
      },
      { name: 'ThemeButtonText', piece: <ThemeButtonText text="Cancel" /> },
      {
        name: 'two in a row',
        piece: (
          <View style={styles.row}>
            <ThemeButtonOutline text="Back" />
            <ThemeButton text="Next" />
          </View>
        ),
      },
    ],
  },
  {
    title: 'Choices',
    pieces: [
      { name: 'ThemeTabs', piece: <Tabs tabs={['PAST', 'CURRENT', 'NEXT']} /> },
      {
        name: 'FilterButton',
        piece: (
          <View style={styles.row}>
            <Chip label="Vegan" />
            <Chip label="Peanuts" prefix="NO " />
          </View>
        ),
      },
      {
        name: 'removable',
        piece: (
          <View style={styles.row}>
            <FilterButton
              item={['Under 30 minutes']}
              showRemoveButton
              style={ACTIVE_FILTER_BUTTON_STYLE}
              textStyle={ACTIVE_FILTER_BUTTON_TEXT_STYLE}
              updateFunction={nothing}
            />
          </View>
        ),
      },
      {
        name: 'HeaderFilterButton',
        piece: (
          <View style={styles.row}>
            <HeaderFilterButton />
            <HeaderFilterButton filterCount={12} />
          </View>
        ),
      },
      {
        name: 'DatePicker',
        piece: <Reported>{report => <DatePicker onSelect={report} />}</Reported>,
      },
      {
        name: 'TimePicker',
        piece: <Reported>{report => <TimePicker onSelect={report} />}</Reported>,
      },
      {
        name: 'TimePicker, 6 PM',
        piece: (
          <Reported>{report => <TimePicker dayHours onSelect={report} timeOfDay={18} />}</Reported>
        ),
      },
    ],
  },
  {
    title: 'Sections',
    pieces: [
      {
        name: 'CollapsibleContent',
        piece: (
          <CollapsibleContent
            badgeCount={3}
            renderContent={() => <Text style={styles.text}>Milk, butter and eggs.</Text>}
            title="Already in your cart"
            titleStyle={styles.sectionTitle}
          />
        ),
      },
      {
        name: 'open',
        piece: (
          <CollapsibleContent
            expanded
            renderContent={() => <Text style={styles.text}>Milk, butter and eggs.</Text>}
            title="A title that is so long that it needs more than one line of the row"
            titleStyle={styles.sectionTitle}
          />
        ),
      },
    ],
  },
];
