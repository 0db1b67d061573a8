import type { ReactTestRenderer } from 'react-test-renderer';

import { inBuild } from '../../../../scripts/inBuild';

it.each([
  ['ca', '100 KM'],
  ['us', '62 MI'],
] as const)('shows distances in the unit of the country: %s', (country, expected) => {
  inBuild({ country, language: `en-${country}` }, () => {
    // Load React here too, so that the label and the renderer use the same copy of React.
    const { createElement } = require('react') as typeof import('react');
    const { act, create } = require('react-test-renderer') as typeof import('react-test-renderer');
    const { DistanceLabel } = require('./DistanceLabel') as typeof import('./DistanceLabel');
    let label: ReactTestRenderer | undefined;
    act(() => {
      label = create(createElement(DistanceLabel, { kilometres: 100 }));
    });
    expect(label?.toJSON()).toMatchObject({ children: [expected] });
  });
});
