import { render, screen } from '@testing-library/react-native';
import { SimpleHtml } from './SimpleHtml';

test('only line breaks and bold text are rendered as HTML', async () => {
  const written = 'contains <2% salt <script>alert(1)</script>';
  await render(
    <SimpleHtml html={`Fresh<br/>daily</br> </br> <b>Ingredients</b></br>${written}`} />,
  );
  screen.getByText(`Fresh\ndaily\n\nIngredients\n${written}`);
});
