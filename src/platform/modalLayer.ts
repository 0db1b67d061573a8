/**
 * Longer than a modal takes to open or close. Without this timeout, a modal that never appears, for example on a hidden
 * screen, would block all others.
 */
const LONGEST_MOVE = 800;

/**
 * The app's window, or a modal over another layer. iOS can show only one modal over each layer, so each modal waits for
 * the others. Otherwise an invisible modal could remain and take all touches. This happens on iOS if a modal
 * - opens while another modal over the same layer is still visible,
 * - closes while it is still opening, or
 * - closes while another modal is on top of it.
 */
export class ModalLayer {
  private readonly above = new Set<ModalLayer>();
  private isWanted = true;
  private isShown = false;
  private isThere = false;
  private move?: ReturnType<typeof setTimeout>;

  /** `show` shows or hides the native modal. */
  constructor(
    private readonly below?: ModalLayer,
    private readonly show?: (isVisible: boolean) => void,
  ) {}

  want(isWanted: boolean): void {
    this.isWanted = isWanted;
    if (isWanted) this.below?.above.add(this);
    this.window.settle();
  }

  /** Call this function after the system has shown or closed the modal. */
  rest(isThere: boolean): void {
    // Ignore a "shown" event that arrives after we asked to hide the modal. Keep the timeout running, since a "hidden"
    // event may never come.
    if (isThere && !this.isShown) return;
    clearTimeout(this.move);
    this.move = undefined;
    this.isThere = isThere;
    this.window.settle();
  }

  private get window(): ModalLayer {
    return this.below?.window ?? this;
  }

  private get isOpen(): boolean {
    return this.isWanted && (this.below?.isOpen ?? true);
  }

  private settle(): void {
    this.above.forEach((layer) => layer.settle());
    const { isOpen, below, show } = this;
    if (!this.isWanted && !this.isShown && !this.isThere) below?.above.delete(this);
    if (!below || !show || isOpen === this.isShown || this.move || (isOpen && below.move)) return;
    const others = isOpen ? below.above : this.above;
    if ([...others].some((layer) => layer !== this && layer.isThere)) return;
    this.isShown = isOpen;
    this.isThere = true;
    this.move = setTimeout(() => this.rest(false), LONGEST_MOVE);
    show(isOpen);
  }
}
