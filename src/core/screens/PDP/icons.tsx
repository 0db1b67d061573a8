import type { ComponentProps } from 'react';
import Svg, { Path } from 'react-native-svg';

const BELL = 'M1.5 11.5h11L11.2 9.6V6.2a4.2 4.2 0 0 0-8.4 0v3.4zM5.6 13.3a1.5 1.5 0 0 0 2.8 0M7 2V.8';

/** White icon for the dark notices at the top of the page. */
export const BellIcon = (props: ComponentProps<typeof Svg>) => (
  <Svg width={14} height={15} viewBox="0 0 14 15" fill="none" {...props}>
    <Path d={BELL} stroke="white" strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);

/** Icon of the notice that a product was added to the bag. */
export const BagAddedIcon = () => (
  <Svg width={16} height={17} viewBox="0 0 16 17" fill="none">
    <Path
      d="M2 5.5h12l-.7 10H2.7zM5.3 5.5V4a2.7 2.7 0 0 1 5.4 0v1.5M5.7 10.3l1.7 1.7 3-3.3"
      stroke="white"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

/** Marks a sold out size that will be restocked. */
export const NotifyMeTinyIcon = ({ color }: { color: string }) => (
  <Svg width={8} height={9} viewBox="0 0 14 15">
    <Path d={BELL} fill={color} stroke={color} strokeWidth={1.4} strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);

/** Icon in front of the reviewers' rating of the fit. */
export const HangerIcon = () => (
  <Svg width={18} height={13} viewBox="0 0 18 13" fill="none">
    <Path
      d="M7.2 2.6a1.8 1.8 0 1 1 2.7 1.6C9.3 4.5 9 4.8 9 5.5l7.6 5c.8.5.5 1.7-.5 1.7H1.9c-1 0-1.3-1.2-.5-1.7l7.6-5"
      stroke="black"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
