import { isObjectType, isRequiredArgument, parse } from 'graphql';
import { schema } from '../../../../../jest/schema';
import { createCache } from './cache';

const pagedFields = Object.values(schema.getTypeMap())
  .filter(isObjectType)
  .flatMap(type =>
    Object.values(type.getFields()).map(({ name, args }) => ({ type: type.name, name, args })),
  )
  .filter(({ args }) => args.some(({ name }) => name === 'after'));

test.each(pagedFields)('$name keeps its first page when the next one arrives', field => {
  const cache = createCache();
  const required = field.args.filter(isRequiredArgument);
  const fragment = parse(`
    fragment Page on ${field.type} {
      ${field.name}(after: $after ${required.map(({ name }) => `${name}: "1"`).join(' ')}) {
        edges { node { id } }
        pageInfo { endCursor }
      }
    }
  `);
  const id = field.type === 'Query' ? 'ROOT_QUERY' : `${field.type}:1`;
  const receive = (row: string, after?: string) =>
    cache.writeFragment({
      id,
      fragment,
      variables: { after },
      data: {
        __typename: field.type,
        [field.name]: {
          edges: [{ node: { __typename: 'Row', id: row } }],
          pageInfo: { endCursor: row },
        },
      },
    });
  receive('a');
  receive('b', 'a');
  const list = cache.readFragment<Record<string, { edges: object[] }>>({ id, fragment });
  expect(list?.[field.name].edges).toHaveLength(2);
});
