import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { CachedImage } from '../../platform/CachedImage';
import type { CachedImageProps } from '../../platform/CachedImage.types';

type Props = Omit<CachedImageProps, 'onProgress' | 'onLoadEnd'> & {
  /** A smaller picture, which is shown until this one has loaded. */
  loadingSource?: CachedImageProps['source'] & Pick<CachedImageProps, 'priority'>;
};

/** Renders once: another picture needs another `key`. */
export const FastImageWithLoading = memo(
  function FastImageWithLoading({ loadingSource, style, ...picture }: Props) {
    const [loading, setLoading] = useState(false);
    const hasPlaceholder = loading && !!loadingSource;
    return (
      <>
        <CachedImage
          {...picture}
          onLoadEnd={() => setLoading(false)}
          onProgress={() => setLoading(true)}
          style={hasPlaceholder ? [style, styles.behind] : style}
        />
        {hasPlaceholder && (
          <CachedImage
            {...picture}
            priority={loadingSource.priority}
            source={loadingSource}
            style={style}
          />
        )}
      </>
    );
  },
  () => true,
);

const styles = StyleSheet.create({ behind: { position: 'absolute' } });
