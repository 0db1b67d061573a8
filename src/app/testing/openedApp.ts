import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { createElement } from 'react';
import { TextInput } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { initializeAppConfig, initializeAppFeatureFlags } from '@/config/remoteConfig';
import { NavigationService } from '@/routing/NavigationService';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import {
  checkSession,
  emailSignIn,
  setAppLaunchTokenLoaded,
  signOut,
} from '@/store/authentication/AuthenticationSlice';
import { fetchFeatureFlags } from '@/store/featureFlags';

import { AppView } from '../App';

/** For a test file: a shop of its own, where a member, of the second tier if none is named, has signed in before each test. */
export function setUpMemberApp(email = 'tier2@example.com') {
  const app = setUpSandboxApp();
  beforeAll(async () => {
    // Updates that come after a test has seen what it waits for.
    jest.spyOn(console, 'error').mockImplementation(() => undefined);
    jest.spyOn(console, 'warn').mockImplementation(() => undefined);
    await initializeAppConfig();
    await initializeAppFeatureFlags();
    await store.dispatch(fetchFeatureFlags());
  });
  beforeEach(async () => {
    await app.reset();
    await store.dispatch(checkSession());
    await store.dispatch(emailSignIn({ email, password: 'Sandbox1!' }));
    store.dispatch(setAppLaunchTokenLoaded(true));
  });
  afterEach(() => store.dispatch(signOut()));
  const member = () => app.sandbox.world.customers.list.find((customer) => customer.email === email)!;
  /** The names under which analytics has heard of screens, also late ones of the test before. */
  const screenViews = () => {
    const views = app.sandbox.world.records.filter(({ name }) => name === 'screen_view');
    return views.map(({ params }) => Object(params).screen_name as string);
  };
  return { app, member, screenViews };
}

interface Place {
  name: string;
  state?: { routes: Place[] };
}

/** Opens the app at a screen: its name after those of the navigators around it. */
export function open(...path: string[]) {
  const routes = path.reduceRight<Place[]>(
    (inner, name) => [{ name, state: inner.length ? { routes: inner } : undefined }],
    [],
  );
  NavigationService.deferredNavigationReady();
  render(createElement(AppView, { initialState: { routes: [{ name: 'StackNavigation', state: { routes } }] } }));
}

export const button = (name: string) => screen.findByRole('button', { name });
export async function press(element: ReactTestInstance) {
  await waitFor(() => {
    // A button may still wait for what its page reads,
    expect(element).toBeEnabled();
    // and the whole app for what the last press has begun.
    expect(screen.queryAllByTestId('global-activity-indicator').length).toBe(0);
  });
  await act(async () => void fireEvent.press(element));
}

export const pressOn = async (testID: string) => press(await screen.findByTestId(testID));
export const typeInto = async (testID: string, text: string) =>
  fireEvent.changeText(await screen.findByTestId(testID), text);
/** The finger goes on to something else than the field. */
export const leave = (testID: string) => act(async () => void fireEvent(screen.getByTestId(testID), 'blur'));

/** The texts of a part of the screen, from top to bottom. */
export const read = (part: ReactTestInstance) =>
  within(part)
    .queryAllByText(/\S/)
    .map(({ props }) => [props.children].flat().join('').trim());
export const readAll = (testID: string | RegExp) => screen.getAllByTestId(testID).map(read);

/** The shop's pictures in a part of the screen, as in "products/10204003/small". */
export const picturesOf = (part: ReactTestInstance) =>
  part
    .findAll(({ type }) => String(type) === 'Image')
    .flatMap(({ props }) => /pictures\/(.+)\.jpg/.exec(JSON.stringify(props.source))?.[1] ?? []);

/** The app's own pictures in a part of the screen, by the names of their files: some have words on them. */
export const drawingsOf = (part: ReactTestInstance) =>
  part
    .findAll(({ type }) => String(type) === 'Image')
    .flatMap(({ props }) => /assets\/([^"]+)\.\w+"/.exec(JSON.stringify(props.source))?.[1] ?? []);

/** The text fields that are open: what each is called, its keys, what phones fill in, and where its return key leads. */
export function inputs() {
  const focus = jest.spyOn(TextInput.prototype, 'focus');
  return screen.UNSAFE_getAllByType(TextInput).map((field) => {
    focus.mockClear();
    fireEvent(field, 'submitEditing');
    const { accessibilityLabel, keyboardType = 'default', autoComplete = 'off' } = field.props;
    const next = focus.mock.contexts[0]?.props.accessibilityLabel ?? '';
    return `${accessibilityLabel}: ${keyboardType}, ${autoComplete}, ${next}`;
  });
}

const contentOf = (part: ReactTestInstance | string): string =>
  typeof part === 'string' ? part : part.children.map(contentOf).join('');
/** Whole texts from top to bottom, with the links in them. */
export const textsOf = (part: ReactTestInstance): string[] =>
  part
    .findAll(({ type }) => String(type) === 'Text', { deep: false })
    .map((text) => contentOf(text).trim())
    .filter(Boolean);

/** Those of the whole screen, from the last one with these words to the end or to the next of the other words. */
export function textsFrom(first: string, next?: string): string[] {
  const texts = textsOf(screen.root);
  const found = texts.slice(texts.lastIndexOf(first));
  return next ? found.slice(0, found.indexOf(next)) : found;
}

const ORIGIN =
  /(\w*(?:brand|country|currency|locale|language|channel_id|siteid|storefront)\w*|feed|returnUrl|Deep_Link|EventDefinitionKey)[\\"]*[=:][\\"]*([\w-]+)/gi;
/** What requests or reports say about brand, country, currency and language: each answer once, in the alphabet's order. */
export const originsIn = (sent: object[]) =>
  [
    ...new Set(
      [...decodeURIComponent(JSON.stringify(sent)).matchAll(ORIGIN)].map(([, name, value]) => `${name} ${value}`),
    ),
  ].sort();
