import './entry';

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Animated, type ViewProps } from 'react-native';

import { FieldMessage } from '@/core/components/inputs/FieldMessage';
import { TopNotification } from '@/core/components/overlays/TopNotification';
import { ChangingText, SpokenText } from '@/core/components/text/SpokenText';
import { PageSheet } from '@/core/screens/PDP/PageSheet';
import { FormError } from '@/core/shared/FormError';
import { NavigationService } from '@/routing/NavigationService';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { App } from './App';

// Behaviour that differs while a phone's screen reader is on.

const mockStops: ViewProps[] = [];
jest.mock('@/platform/screenReader', () => ({
  ...jest.requireActual<object>('@/platform/screenReader'),
  useScreenReader: () => true,
  moveScreenReader: ({ props }: { props: ViewProps }) => void mockStops.push(props),
}));

jest.mock('expo-location', () => ({
  Accuracy: {},
  getForegroundPermissionsAsync: async () => ({ granted: true, status: 'granted' }),
  getCurrentPositionAsync: async () => ({ coords: { latitude: 45.5, longitude: -73.57 } }),
}));

setUpSandboxApp();
beforeAll(() => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
});

async function press(name: string, role: 'button' | 'tab' = 'button') {
  const [first] = await screen.findAllByRole(role, { name });
  await act(async () => void fireEvent.press(first!));
}

it('loads products without a drag, pulls up the sheet, and moves the screen reader back to the product', async () => {
  render(<App />);
  await press('Close');
  await press('Shop', 'tab');
  await press('Shop Category - All Clothing');
  const [, , tile] = await screen.findAllByLabelText(/-Product$/);

  // Screen readers scroll without drag events.
  const firstPage = store.getState().PLP.productList.length;
  const end = { contentOffset: { y: 5000 }, layoutMeasurement: { height: 800 }, contentSize: { height: 5800 } };
  await act(async () => void fireEvent.scroll(screen.getByTestId('product-list'), { nativeEvent: end }));
  await waitFor(() => expect(store.getState().PLP.productList.length).toBeGreaterThan(firstPage));

  const { accessibilityLabel } = tile!.props;
  await act(async () => void fireEvent.press(tile!));
  await screen.findByTestId('header-button-bag-pdp');
  expect(screen.UNSAFE_getAllByType(PageSheet)[0]!.props.index).toBe(1);
  // The product has lengths, which follow the sizes, so only the choice of a length leads to the button.
  for (const choices of [/^list-item-size-pdp-\d+-available$/, /^list-item-length-pdp-\d+-available$/]) {
    await waitFor(() => expect(mockStops.at(-1)).toMatchObject({ role: 'heading' }));
    const buttons = await screen.findAllByTestId(choices);
    const choice = buttons.find((button) => !button.props.accessibilityState.selected)!;
    await act(async () => void fireEvent.press(choice));
    // A size is selected only after an animation.
    await waitFor(() => expect(choice).toBeSelected());
  }
  await waitFor(() => expect(mockStops.at(-1)?.testID).toBe('button-add-to-bag-or-notify-me-pdp'));
  await press('Back');
  await waitFor(() => expect(mockStops.at(-1)).toMatchObject({ accessibilityLabel }));

  // Choosing a province replaces the list, so the screen reader has to move to the title of the new list.
  await act(async () => NavigationService.navigate('StoreLocatorStack'));
  await press('Search Manually');
  await press('ON');
  await waitFor(() => expect(mockStops.at(-1)).toMatchObject({ children: 'ON' }));
  // Android's screen reader can only move to accessible views.
  expect(mockStops.filter(({ accessible }) => !accessible)).toEqual([]);
});

it.each([
  ['an error of a form', () => <FormError text="News" />],
  ['an error below a field', () => <FieldMessage text="News" isAnswer />],
  ['a new text', () => <SpokenText>News</SpokenText>],
  ['a new title', () => <SpokenText role="heading">News</SpokenText>],
  ['a changing text', () => <ChangingText>News</ChangingText>],
  ['a notification', () => <TopNotification showNotif={new Animated.Value(1)} notificationText="News" />],
])('lets Android announce %s', async (_, message) => {
  await render(message());
  let region = screen.getByText('News') as ReturnType<typeof screen.getByText> | null;
  while (region && !region.props.accessibilityLiveRegion) region = region.parent;
  // Without this prop, Android may create no native view for the live region.
  expect(region?.props.collapsable).toBe(false);
});
