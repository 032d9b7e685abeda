import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { SearchInput, type SearchInputProps } from './SearchInput';

export const SimpleSearchInput = ({ onBlur, ...field }: SearchInputProps) => (
  <SearchInput {...field} onBlur={keyboard.blurMeansDone ? onBlur : undefined} />
);
