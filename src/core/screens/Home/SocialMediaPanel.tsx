import { Pressable, StyleSheet, View } from 'react-native';

import { getBuildSetting } from '@/config/buildSettings';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnReturn } from '@/core/components/inputs/browserKeys';
import { ChatButton } from '@/core/shared/ChatButton';
import { showAlert } from '@/platform/dialogs';
import { canOpenUrl, openUrl } from '@/platform/links';

import { SOCIAL_ICONS, SocialDrawing, type SocialIconName } from './socialIcons';

const NAMES: Record<SocialIconName, string> = {
  INSTAGRAM: 'Instagram',
  TIK_TOK: 'TikTok',
  FACEBOOK: 'Facebook',
  PINTEREST: 'Pinterest',
};

const pageOf = (brand: string, icon: SocialIconName) => getBuildSetting(`${icon}_${brand}`) ?? '';

interface SocialMediaPanelProps {
  isKestrine: boolean;
  instagram?: boolean;
  tiktok?: boolean;
  facebook?: boolean;
  /** Ignored for Tovrin, which has no link to Pinterest. */
  pinterest?: boolean;
}

/** Links to the brand's pages on social networks, and to the chat. */
export function SocialMediaPanel({ isKestrine, instagram, tiktok, facebook, pinterest }: SocialMediaPanelProps) {
  const brand = isKestrine ? 'KESTRINE' : 'TOVRIN';
  const shown = [
    instagram && SOCIAL_ICONS.INSTAGRAM,
    tiktok && SOCIAL_ICONS.TIK_TOK,
    facebook && SOCIAL_ICONS.FACEBOOK,
    isKestrine && pinterest && SOCIAL_ICONS.PINTEREST,
  ].filter((icon) => !!icon);
  return (
    <View style={styles.row}>
      <View style={styles.icons}>
        {shown.map((icon) => (
          <SocialIcon key={icon} icon={icon} url={pageOf(brand, icon)} />
        ))}
      </View>
      <ChatButton bottomLabel style={styles.chat} testID="home-chat" />
    </View>
  );
}

export function SocialIcon({ icon, url }: { icon: SocialIconName; url: string }) {
  const open = async () => {
    try {
      // Facebook's own app can open the link even if the device has no browser.
      const isInApp = icon === SOCIAL_ICONS.FACEBOOK && (await canOpenUrl(url.replace('https', 'fb')));
      if (!isInApp && !(await canOpenUrl(url))) throw new Error('Nothing opens the page.');
      await openUrl(url);
    } catch {
      showAlert(`Don't know how to open this URL: ${url}`);
    }
  };
  return (
    <Pressable
      style={dimWhilePressed(styles.icon)}
      hitSlop={8}
      onPress={open}
      role="link"
      {...pressOnReturn(open)}
      accessibilityLabel={NAMES[icon]}
    >
      <SocialDrawing icon={icon} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  chat: { paddingHorizontal: 16 },
  icons: { flex: 1, flexDirection: 'row', alignItems: 'center', height: 56, paddingHorizontal: 8 },
  icon: { marginHorizontal: 8 },
});
