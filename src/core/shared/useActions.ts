import { type DependencyList, useMemo } from 'react';

import { type AppDispatch, useAppDispatch } from '@/store';

type Dispatchable = Parameters<AppDispatch>[0];
type ActionCreator = (...args: never[]) => Dispatchable;

/** The result of dispatching: the return value of a thunk, or the plain action. */
type Dispatched<Action> = Action extends (...args: never[]) => infer Result ? Result : Action;
type Bound<Creator> = Creator extends (...args: infer Args) => infer Action
  ? (...args: Args) => Dispatched<Action>
  : never;

type BoundActions<Source> = Source extends ActionCreator
  ? Bound<Source>
  : { [Name in keyof Source as Source[Name] extends ActionCreator ? Name : never]: Bound<Source[Name]> };

function bind(source: unknown, dispatch: AppDispatch): unknown {
  if (typeof source === 'function') {
    return (...args: unknown[]) => dispatch(source(...args));
  }
  return Object.fromEntries(
    Object.entries(source as Record<string, unknown>)
      .filter(([, creator]) => typeof creator === 'function')
      .map(([name, creator]) => [name, bind(creator, dispatch)]),
  );
}

/**
 * Binds action creators to the Redux store: one creator, a map of creators, or a list of creators and maps. Without
 * `dependencies` the functions are stable across renders, so they can be passed to memoised children.
 */
export function useActions<const Sources extends readonly unknown[]>(
  sources: Sources,
  dependencies?: DependencyList,
): { [Index in keyof Sources]: BoundActions<Sources[Index]> };
export function useActions<Source extends object>(source: Source, dependencies?: DependencyList): BoundActions<Source>;
export function useActions(source: unknown, dependencies: DependencyList = []): unknown {
  const dispatch = useAppDispatch();
  return useMemo(
    () => (Array.isArray(source) ? source.map((each) => bind(each, dispatch)) : bind(source, dispatch)),
    // `source` can't be a dependency: an inline object is new on every render.
    // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/use-memo
    [dispatch, ...dependencies],
  );
}

/** Returns a function that dispatches the given action or thunk. */
export function useAction(action: Dispatchable): () => unknown {
  const dispatch = useAppDispatch();
  return () => dispatch(action as never);
}
