/** More than a modal takes to come or go. One that never comes, such as on a hidden screen, holds up no other. */
const LONGEST_MOVE = 800;

/**
 * The app's window, or a modal over one. An iPhone shows a single modal over each: one that is opened while another is
 * there or still goes, or closed while it comes or has a modal over itself, stays as an invisible sheet that takes all
 * touches. So each waits until the others are out of the way.
 */
export class ModalLayer {
  private readonly above = new Set<ModalLayer>();
  private isWanted = true;
  private isShown = false;
  private isThere = false;
  private move?: ReturnType<typeof setTimeout>;

  /** `show` passes on to the system whether the modal is visible. */
  constructor(
    private readonly below?: ModalLayer,
    private readonly show?: (isVisible: boolean) => void,
  ) {}

  want(isWanted: boolean): void {
    this.isWanted = isWanted;
    if (isWanted) this.below?.above.add(this);
    this.window.settle();
  }

  /** The system has shown the modal, or taken it away. */
  rest(isThere: boolean): void {
    // It has come after all while it was told to go, and perhaps nobody says when it has gone.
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
