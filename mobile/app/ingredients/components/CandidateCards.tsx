import type { ReactNode } from 'react';
import { type ColorValue, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { HorizontalArrowScrollView } from '../../components/lists/HorizontalArrowScrollView';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { shortenTitleWithDots } from '../../core/utils/text';
import { PurchasePlaceholder } from './PurchasePlaceholder';

export type Candidate = {
  id: string;
  name: string;
  renderPicture: (side: number) => ReactNode;
  note?: string;
  noteColor?: ColorValue;
};

type Props = {
  title: string;
  /** Undefined while they are loading. */
  candidates?: readonly Candidate[];
  selectedId?: string;
  /** Called without an id when the user cancels the selection. */
  onSelect: (id?: string) => void;
  isCompact?: boolean;
};

/** Shows each alternative on a card. */
export const CandidateCards = ({ title, candidates, selectedId, onSelect, isCompact }: Props) => {
  const renderCard = ({ id, name, renderPicture, note, noteColor = TEXT_DARK }: Candidate) => {
    const isSelected = id === selectedId;
    return (
      <TouchableOpacity
        accessibilityRole="radio"
        aria-checked={isSelected}
        key={id}
        onPress={() => onSelect(isSelected ? undefined : id)}
        style={[styles.card, isCompact && styles.compactCard, isSelected && styles.selected]}
      >
        {renderPicture(isCompact ? 40 : 50)}
        <Text style={styles.name}>{shortenTitleWithDots(name, isCompact ? 15 : 25)}</Text>
        {!!note && <Text style={[styles.note, { color: noteColor }]}>{note}</Text>}
      </TouchableOpacity>
    );
  };

  return (
    <View style={[styles.section, isCompact && styles.compactSection]}>
      <Text style={styles.title}>{title}</Text>
      {candidates ? (
        candidates.length > 0 && (
          <HorizontalArrowScrollView>
            <View accessibilityRole="radiogroup" aria-label={title} style={styles.cards}>
              {candidates.map(renderCard)}
            </View>
          </HorizontalArrowScrollView>
        )
      ) : (
        <View style={styles.cards}>
          <PurchasePlaceholder />
          <PurchasePlaceholder />
          <PurchasePlaceholder />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  section: { gap: 10, paddingVertical: 12 },
  compactSection: { gap: 6, paddingVertical: 6 },
  title: { ...TEXTS.label, paddingHorizontal: 20 },
  cards: { flexDirection: 'row', gap: 10, paddingHorizontal: 20 },
  card: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 1.5,
    gap: 6,
    padding: 10,
    width: 120,
  },
  compactCard: { gap: 4, padding: 6, width: 104 },
  selected: { backgroundColor: '#CFF5E7', borderColor: THEME_GREEN },
  name: {
    color: TEXT_DARK,
    fontFamily: 'Lato',
    fontSize: 12,
    lineHeight: 15,
    marginTop: 4,
    textAlign: 'center',
  },
  note: { fontFamily: 'Lato-Bold', fontSize: 11 },
});
