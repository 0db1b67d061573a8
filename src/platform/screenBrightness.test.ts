import * as Brightness from 'expo-brightness';
import { AppState, type AppStateStatus } from 'react-native';

import { brightenScreen } from './screenBrightness';

jest.mock('expo-brightness');

it("sets full brightness while a screen needs it, and restores the customer's setting", async () => {
  let brightness = 0.3;
  jest.mocked(Brightness.getBrightnessAsync).mockImplementation(async () => brightness);
  jest.mocked(Brightness.setBrightnessAsync).mockImplementation(async (value) => {
    brightness = value;
  });
  const watch = jest.spyOn(AppState, 'addEventListener');
  const change = (state: AppStateStatus) => watch.mock.lastCall![1](state);
  const after = async (step: () => void) => {
    step();
    await new Promise((resolve) => setTimeout(resolve, 0));
    return brightness;
  };

  // One screen replaces another.
  const leaveFirst = brightenScreen();
  const leaveSecond = brightenScreen();
  expect(await after(leaveFirst)).toBe(1);
  expect(await after(() => change('inactive'))).toBe(0.3);
  expect(await after(() => change('active'))).toBe(1);
  expect(await after(leaveSecond)).toBe(0.3);
  // The screen closes before the brightness has changed.
  expect(await after(() => brightenScreen()())).toBe(0.3);
});
