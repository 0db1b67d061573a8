import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Switch, Text, View } from 'react-native';

import { getBuildSetting } from '@/config/buildSettings';
import { BETA_USER_KEY, deploymentKey } from '@/config/deploymentKeys';
import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { textStyles } from '@/core/components/text/textStyles';
import { getItem, setItem } from '@/platform/keyValueStore';
import { getUpdateMetadata, InstallMode, sync, SyncStatus, type UpdateMetadata } from '@/platform/otaUpdates';
import { LogService } from '@/runtime/LogService';
import { useAppSelector } from '@/store';

const HIDDEN_TAPS = 10;

function getVersionString(update: UpdateMetadata | null, isBetaUser: boolean): string {
  const version = update ? `${update.appVersion}/${update.label}` : getBuildSetting('CURRENT_APP_VERSION');
  return `${isBetaUser ? ' BETA:' : ''} ${version}`;
}

/** The app version at the bottom of the home screen. The eleventh tap opens the switch for beta users. */
export function BetaAccess() {
  const isTappable = useAppSelector(({ featureFlags }) => isFeatureActive(featureFlags, FeatureFlags.CodePush));
  const [update, setUpdate] = useState<UpdateMetadata | null>(null);
  const [isBetaUser, setIsBetaUser] = useState(false);
  const [taps, setTaps] = useState(0);
  const [isOpen, setIsOpen] = useState(false);
  const [isSyncing, setIsSyncing] = useState(false);

  useFocusEffect(
    useCallback(() => {
      let isFocused = true;
      const ifFocused =
        <Value,>(take: (value: Value) => void) =>
        (value: Value) => {
          if (isFocused) take(value);
        };
      const onFailure = (error: unknown) => LogService.info('BetaAccess', 'The version could not be read', error);
      getUpdateMetadata().then(ifFocused(setUpdate)).catch(onFailure);
      getItem(BETA_USER_KEY)
        .then(
          ifFocused((stored) => {
            if (stored !== 'true') return;
            setIsBetaUser(true);
            setIsOpen(true);
          }),
        )
        .catch(onFailure);
      return () => {
        isFocused = false;
      };
    }, []),
  );

  const onPressVersion = () => {
    if (taps >= HIDDEN_TAPS) setIsOpen(true);
    else setTaps(taps + 1);
  };

  const toggleBetaUser = async () => {
    const isOn = !isBetaUser;
    setIsBetaUser(isOn);
    setIsSyncing(true);
    try {
      await setItem(BETA_USER_KEY, String(isOn));
      const status = await sync({ deploymentKey: deploymentKey(isOn), installMode: InstallMode.Immediate });
      if (status === SyncStatus.UpToDate) setUpdate(await getUpdateMetadata());
    } catch (error) {
      LogService.info('BetaAccess', 'The version could not be switched', error);
    } finally {
      setIsSyncing(false);
    }
  };

  const version = getVersionString(update, isBetaUser);

  if (!isOpen) {
    return (
      <Pressable
        style={dimWhilePressed(styles.label)}
        disabled={!isTappable}
        onPress={onPressVersion}
        testID="app-version"
      >
        <Text style={styles.version}>V{version}</Text>
      </Pressable>
    );
  }

  return (
    <View style={styles.section}>
      <Text style={styles.text}>Welcome to early adopters section.</Text>
      <Text style={styles.text}>
        You can opt-in to be a beta user. However, please be warned that beta version may be unstable, crash, and may
        require reinstalling if things go wrong.
      </Text>
      <Text style={styles.text}>Be aware that app will restart after you switch between versions.</Text>
      <View style={styles.row}>
        <Text style={styles.text}>Opt-in</Text>
        <Switch value={isBetaUser} onValueChange={toggleBetaUser} accessibilityLabel="Opt-in" testID="beta-switch" />
        <View style={styles.state}>
          {isSyncing ? <ActivityIndicator testID="beta-syncing" /> : <Text style={styles.version}>{version}</Text>}
        </View>
      </View>
    </View>
  );
}

// In the home screen's footer, the version fits beside the links, and the beta section gets its own line.
const styles = StyleSheet.create({
  label: {
    flexGrow: 1,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  version: { ...textStyles.small, color: COLORS.BOULDER },
  section: { width: '100%', gap: 8, paddingHorizontal: 16, paddingVertical: 12 },
  text: { ...textStyles.small, color: COLORS.BLACK },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  state: { flex: 1, height: 30, alignItems: 'flex-end', justifyContent: 'center' },
});
