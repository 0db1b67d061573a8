/**
 * Keeps the tree of views that React builds, without drawing it. React creates and clones nodes
 * through `uiManager`, collects the top ones in a set and passes it to `completeRoot`, which
 * replaces the stored tree. `texts` and `hasView` search only this last completed tree, so
 * unfinished nodes stay invisible.
 */
interface View {
  name: string;
  props: Record<string, any>;
  /** Instance handle that React uses for events. */
  handle?: object;
  children: View[];
}

type SendEvent = (handle: object, type: string, event: object) => void;

/** Simulates the native renderer. Stores the tree of views, and reports the screen's size as the size of each view. */
export function createRenderer(
  { frame, insets }: { frame: Record<string, number>; insets: object },
  onDraw: () => void,
) {
  const measures = ['x', 'y', 'width', 'height'].map((name) => frame[name]);
  // Clones keep their handle, so a view is told its size only once, not after each update.
  // Otherwise, a layout handler that changes state could cause endless updates.
  const informed = new WeakSet<object>();
  let views: View[] = [];
  let sendEvent: SendEvent;

  // Copies the list of children, because `appendChild` changes it in place and the original may
  // still be on the screen. Props that aren't in `changes` keep their values.
  const clone = (view: View, changes = {}, children = view.children): View => ({
    ...view,
    props: { ...view.props, ...changes },
    children: [...children],
  });

  function tellSize({ name, props, handle, children }: View) {
    if (handle && !informed.has(handle)) {
      informed.add(handle);
      if (name === 'RNCSafeAreaProvider') sendEvent(handle, 'topInsetsChange', { insets, frame });
      if (props.onLayout) sendEvent(handle, 'topLayout', { layout: frame });
    }
    children.forEach(tellSize);
  }

  const all = (among = views): View[] => among.flatMap((view) => [view, ...all(view.children)]);

  const uiManager = {
    registerEventHandler: (handler: SendEvent) => (sendEvent = handler),
    createNode: (_tag: number, name: string, _root: number, props: object | null, handle: object): View => ({
      name,
      props: props ?? {},
      handle,
      children: [],
    }),
    cloneNode: (view: View) => clone(view),
    cloneNodeWithNewProps: (view: View, changes: object) => clone(view, changes),
    cloneNodeWithNewChildren: (view: View) => clone(view, {}, []),
    cloneNodeWithNewChildrenAndProps: (view: View, changes: object) => clone(view, changes, []),
    appendChild: (parent: View, child: View) => void parent.children.push(child),
    createChildSet: (): View[] => [],
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot(_root: number, set: View[]) {
      views = set;
      // Waits for a timer, so that the events reach React after it has finished this call.
      // `onDraw` therefore runs before any size is reported.
      setTimeout(() => set.forEach(tellSize));
      onDraw();
    },
    // The two zeros are the position on the page.
    measure: (_view: View, answer: (...measures: unknown[]) => void) => answer(...measures, 0, 0),
    measureInWindow: (_view: View, answer: (...measures: unknown[]) => void) => answer(...measures),
    unstable_DefaultEventPriority: 16,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 2 ** 29,
    unstable_getCurrentEventPriority: () => 16,
  };

  return {
    uiManager,
    // Text is stored in separate `RCTRawText` nodes, so other views contribute nothing themselves.
    texts: () => all().flatMap(({ name, props }) => (name === 'RCTRawText' ? [String(props.text)] : [])),
    hasView: (testId: string) => all().some(({ props }) => props.testID === testId),
  };
}
