import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { readPermission, requestPermission } from './permissions';
import type { TagCameraProps } from './tagCameraTypes';

/** A browser has no camera to hold over a tag, so the customer types the tag's number. */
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
    // Keep the field in the upper part: the scanner shows its offline message in the middle.
    paddingTop: '40%',
    backgroundColor: 'rgb(60, 60, 64)',
  },
  field: { width: 260, padding: 14, borderRadius: 4, backgroundColor: 'white', fontSize: 16, textAlign: 'center' },
});
