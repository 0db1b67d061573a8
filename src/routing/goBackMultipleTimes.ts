interface BackNavigation {
  canGoBack: () => boolean;
  goBack: () => void;
}

export function goBackMultipleTimes(navigation: BackNavigation, count: number): void {
  for (let step = 0; step < count && navigation.canGoBack(); step += 1) navigation.goBack();
}
