import { type BarcodeType, Camera, CameraView } from 'expo-camera';
import { StyleSheet } from 'react-native';

import type { TagCameraProps } from './tagCameraTypes';

/** The kinds of barcodes that iOS and Android both read. */
const KINDS: BarcodeType[] = [
  'aztec',
  'codabar',
  'code39',
  'code93',
  'code128',
  'datamatrix',
  'ean8',
  'ean13',
  'itf14',
  'pdf417',
  'qr',
  'upc_a',
  'upc_e',
];

/** The camera, reading barcodes as long as it is shown. */
export const TagCamera = ({ onRead }: TagCameraProps) => (
  <CameraView
    facing="back"
    mute
    barcodeScannerSettings={{ barcodeTypes: KINDS }}
    onBarcodeScanned={({ data }) => onRead(data)}
    style={StyleSheet.absoluteFill}
  />
);

/** "blocked": the device asks no more, only its settings can change that. */
export async function askForCamera(): Promise<'granted' | 'denied' | 'blocked'> {
  const { granted, canAskAgain } = await Camera.requestCameraPermissionsAsync();
  return granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';
}
