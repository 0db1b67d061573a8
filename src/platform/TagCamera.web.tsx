import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { readPermission, requestPermission } from './permissions';
import type { TagCameraProps } from './tagCameraTypes';

/** A browser has no camera to hold over a tag: its number comes from the keyboard. */
export function TagCamera({ onRead, label }: TagCameraProps) {
  const [text, setText] = useState('');
  return (
    <View style={styles.view}>
      <TextInput
        autoFocus
        inputMode="numeric"
        enterKeyHint="search"
        value={text}
        onChangeText={setText}
        onSubmitEditing={() => onRead(text)}
        placeholder={label}
        placeholderTextColor="rgb(118, 118, 118)"
        accessibilityLabel={label}
        testID="tag-number"
        style={styles.field}
      />
    </View>
  );
}

export async function askForCamera(): Promise<'granted' | 'denied' | 'blocked'> {
  if (readPermission('camera') === 'denied') return 'blocked';
  return (await requestPermission('camera')) === 'granted' ? 'granted' : 'denied';
}

const styles = StyleSheet.create({
  view: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    // In the upper part: the scanner writes into the middle when there is no network.
    paddingTop: '40%',
    backgroundColor: 'rgb(60, 60, 64)',
  },
  field: { width: 260, padding: 14, borderRadius: 4, backgroundColor: 'white', fontSize: 16, textAlign: 'center' },
});
