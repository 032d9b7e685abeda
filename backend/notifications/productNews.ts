import { one } from '../core/database/database.ts';
import { pantryLink } from './applicationLinks.ts';
import { type Kind, untilSwitchedOff } from './kind.ts';
import type { News } from './tables.ts';

export const productNews = {
  NEWS_MAIL: {
    ...untilSwitchedOff('productUpdatesEmailEnabled'),
    writeMail(_, newsId) {
      const news = one<News>`SELECT * FROM news WHERE id = ${Number(newsId)}`;
      return (
        news && {
          subject: news.subject,
          title: news.subject,
          paragraphs: news.text.split(/\n{2,}/),
          button: { label: 'Open Larderix', address: pantryLink() },
        }
      );
    },
  },
} satisfies Record<string, Kind>;
