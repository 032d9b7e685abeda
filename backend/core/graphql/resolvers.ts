import type { Context } from './context.ts';
import type { Answers, Arguments } from './contract.d.ts';

/**
 * Maps a type of the schema to its database row. Resolvers return this row for the type, and the
 * type's field resolvers receive it. Each feature adds its types beside its tables. For a type
 * without a row, resolvers return an object with its fields.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features add to it
export interface Rows {}

/**
 * Rows have ids as numbers and flags as 0 and 1. Both are converted to the types of the schema in
 * the answer.
 */
export type Id = string | number;
export type Flag = boolean | number;

type Soon<Value> = Value | Promise<Value>;
export type List<Value> = readonly Soon<Value>[];

/** A field may also be a function, which is only called if the field is selected. */
type Fields<Type> = { [Field in keyof Type]: Soon<Type[Field]> | (() => Soon<Type[Field]>) };

/** What resolvers return for a type of the schema. */
export type Answer<Type extends keyof Answers> = Type extends keyof Rows
  ? Rows[Type]
  : Fields<Answers[Type]>;

type Given<Field> = Field extends keyof Arguments ? Arguments[Field] : object;

type State = 'success' | 'ok';

/** A mutation's resolver needn't say that it has succeeded: the wrapper around it does. */
type Done<Payload> = Payload extends { [Name in State]?: unknown }
  ?
      | (Omit<Payload, State> & Partial<Pick<Payload, Extract<keyof Payload, State>>>)
      // biome-ignore lint/suspicious/noConfusingVoidType: a resolver may return nothing
      | (object extends Omit<Payload, State> ? void : never)
  : Payload;

type Returned<Type, Value> = Type extends 'Mutation' ? Done<Value> : Value;

export type Resolvers = {
  [Type in keyof Answers]?: {
    [Field in keyof Answers[Type]]?: (
      row: Type extends 'Query' | 'Mutation' ? unknown : Answer<Type>,
      given: Given<`${Type}.${Field & string}`>,
      context: Context,
    ) => Soon<Returned<Type, Answers[Type][Field]>>;
  };
};

/** Leaves out lists, because they always have a count of their rows, even if the schema doesn't. */
type NamesIn<Value> = Value extends readonly unknown[] | { edges: unknown }
  ? never
  : string extends keyof Value
    ? never
    : keyof Value;
type Wanted<Type, Field> = Type extends keyof Answers
  ? Field extends keyof Answers[Type]
    ? NamesIn<Awaited<Answers[Type][Field]>>
    : never
  : never;

/**
 * Makes misspelt fields an error: TypeScript by itself lets a function return additional fields.
 */
type WithoutUnknownNames<Given> = {
  [Type in keyof Given]: {
    [Field in keyof Given[Type]]: Given[Type][Field] extends (...given: never) => infer Returned
      ? [Exclude<NamesIn<Awaited<Returned>>, Wanted<Type, Field>>] extends [never]
        ? unknown
        : { 'the contract has no': Exclude<NamesIn<Awaited<Returned>>, Wanted<Type, Field>> }
      : unknown;
  };
};

/** Defines the resolvers of a feature. TypeScript reports whatever doesn't match the schema. */
export const defineResolvers = <Given extends Resolvers>(
  resolvers: Given & WithoutUnknownNames<Given>,
): Resolvers => resolvers;
