import { handOverSignIn } from './signInWindow';

const WIDTH = 390;
const HEIGHT = 844;
const WIDEST_PHONE = 600;

/**
 * A wide window shows this same page again inside a phone-sized frame, and the app runs in there.
 * A real frame makes every measure, sheet and overlay see the phone's window.
 */
function openPhoneFrame(): void {
  const frame = document.createElement('iframe');
  frame.src = window.location.href;
  frame.title = 'Phone';
  frame.allow = 'geolocation; camera; clipboard-write';
  const height = Math.min(HEIGHT, window.innerHeight);
  frame.style.cssText = `position:fixed;left:50%;top:50%;width:${WIDTH}px;height:${height}px;transform:translate(-50%,-50%);border:0;background:#fff;box-shadow:0 0 24px rgba(0,0,0,.25)`;
  document.body.style.background = '#ececec';
  document.body.appendChild(frame);
}

/** False for the return page of a sign-in window and for the page around the phone frame. */
export function pageShowsApp(): boolean {
  if (handOverSignIn()) return false;
  if (window.self !== window.top || window.innerWidth <= WIDEST_PHONE) return true;
  openPhoneFrame();
  return false;
}
