import { Pressable, StyleSheet, View } from 'react-native';

import join from '@/assets/loyalty/kestrine-join-community.png';
import joinFrench from '@/assets/loyalty/kestrine-join-community-french.png';
import signIn from '@/assets/loyalty/kestrine-sign-in.png';
import signInFrench from '@/assets/loyalty/kestrine-sign-in-french.png';
import joinTovrin from '@/assets/loyalty/tovrin-join-community.png';
import joinTovrinFrench from '@/assets/loyalty/tovrin-join-community-french.png';
import signInTovrin from '@/assets/loyalty/tovrin-sign-in.png';
import signInTovrinFrench from '@/assets/loyalty/tovrin-sign-in-french.png';
import { isTovrin } from '@/config/brand';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { AppImage } from '@/core/components/pictures/AppImage';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';

interface JoinLinksProps {
  onPressJoin: () => void;
  onPressSignIn: () => void;
}

function getPictures() {
  if (isTovrin()) return isFrench() ? [joinTovrinFrench, signInTovrinFrench] : [joinTovrin, signInTovrin];
  return isFrench() ? [joinFrench, signInFrench] : [join, signIn];
}

/** Two large pictures with text, which lead guests to the registration and to the sign-in. */
export function JoinLinks({ onPressJoin, onPressSignIn }: JoinLinksProps) {
  const [joinPicture, signInPicture] = getPictures();
  const links = [
    { picture: joinPicture, text: 'profile.loyalty.joinHalcyraTitle', onPress: onPressJoin },
    { picture: signInPicture, text: 'profile.loyalty.signIn', onPress: onPressSignIn },
  ] as const;
  return (
    <View style={styles.links}>
      {links.map(({ picture, text, onPress }) => (
        <Pressable
          key={text}
          role="button"
          accessibilityLabel={mergedTranslator.t(text)}
          onPress={onPress}
          style={dimWhilePressed()}
        >
          <AppImage source={picture} style={styles.picture} contentFit="contain" />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  links: { alignItems: 'center', gap: DEVICE_HEIGHT * 0.02, marginVertical: DEVICE_HEIGHT * 0.05 },
  picture: { width: DEVICE_WIDTH * 0.9, height: DEVICE_HEIGHT * 0.4 },
});
