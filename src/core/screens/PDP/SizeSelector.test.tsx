import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';

import type { ProductSku } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { store } from '@/store';

import { SizeSelector } from './SizeSelector';

const NOTIFY_ME = { FF_NOTIFY_ME_KESTRINE_CA: true };
const onSelectSizePress = jest.fn();
const [selectLength, openDetails, openSizeChart, openFindInStore] = [jest.fn(), jest.fn(), jest.fn(), jest.fn()];

/** `status`: 0 available, 1 limited, 2 sold out. */
const sku = (size: string, status?: number, stockLevel = status === 2 ? 0 : 5, isRestock = false): ProductSku => ({
  skuId: `sku ${size}`,
  price: 50,
  size: { value: size, label: size },
  inventory: status === undefined ? undefined : { stockStatus: status, stockLevel, isRestock },
});

const show = (props: Partial<ComponentProps<typeof SizeSelector>>) =>
  render(
    <Provider store={store}>
      <SizeSelector
        isLoaded
        availableLengths={[]}
        featureFlags={NOTIFY_ME}
        {...{ onSelectSizePress, selectLength, openDetails, openSizeChart, openFindInStore }}
        {...props}
      />
    </Provider>,
  );

beforeEach(() => jest.clearAllMocks());

const choices = () => screen.getAllByTestId(/^list-item-/);
const names = () => choices().map(({ props }) => props.accessibilityLabel);

it.each<[string, ProductSku, string, boolean | null]>([
  // case, sku → accessibility label, `isRestockable` passed on a press (null: the press is ignored)
  ['in stock', sku('M', 0), 'Size M', false],
  ['almost sold out', sku('M', 1, 2), 'Size M', false],
  ['sold out', sku('M', 2), 'Size M, Sold out', null],
  ['sold out according to its stock level only', sku('M', 0, 0), 'Size M, Sold out', null],
  ['expected back', sku('M', 2, 0, true), 'Size M, Sold out, expected back', true],
  ['expected back, but with a negative stock level', sku('M', 2, -1, true), 'Size M, Sold out', null],
  ['without stock data', sku('M'), 'Size M, Sold out', null],
])('labels a size that is %s, and enables it if it can be chosen', async (_case, size, name, isRestockable) => {
  await show({ sizes: [size] });
  await fireEvent.press(screen.getByLabelText(name));
  expect(onSelectSizePress.mock.calls).toEqual(isRestockable === null ? [] : [['M', 'sku M', isRestockable]]);
  expect(
    screen.getByTestId(`list-item-size-pdp-0-${isRestockable === null ? 'not-available' : 'available'}`),
  ).toBeTruthy();
});

it('disables a sold out size while the feature flag for restock notices is off', async () => {
  await show({ sizes: [sku('M', 2, 0, true)], featureFlags: {} });
  expect(names()).toEqual(['Size M, Sold out']);
});

it('enables only the lengths of the shown colour, and ignores a press on the current choice', async () => {
  const lengths = ['Short', 'Regular', 'Long'].map((name) => ({ name, value: name }));
  await show({
    sizes: [sku('S', 0)],
    lengths,
    availableLengths: ['Short', 'Regular'],
    selectedSize: 'S',
    selectedLength: 'Regular',
  });
  expect(names()).toEqual(['Size S', 'Length Short', 'Length Regular', 'Length Long, Sold out']);
  for (const button of choices()) await fireEvent.press(button);
  expect(onSelectSizePress).not.toHaveBeenCalled();
  expect(selectLength.mock.calls).toEqual([['Short']]);
});

it('in French, reports a pressed size by its label, but finds the selected size by its value', async () => {
  const { locale } = mergedTranslator;
  mergedTranslator.locale = 'fr';
  const sizes = [{ ...sku('S', 0), size: { value: 'S', label: 'P' } }, sku('M', 0)];
  await show({ sizes, selectedSize: 'M' });
  await fireEvent.press(screen.getByLabelText('Taille P'));
  expect(onSelectSizePress.mock.calls).toEqual([['P', 'sku S', false]]);
  expect(screen.getByRole('button', { selected: true }).props.accessibilityLabel).toBe('Taille M');
  mergedTranslator.locale = locale;
});
