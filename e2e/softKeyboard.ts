import type { Page } from '@playwright/test';

/** In portrait orientation. */
export const KEYBOARD_HEIGHT = 336;

/**
 * Adds an imitation of an iPhone's keyboard to the pages that are opened from now on. As in Safari, it
 * covers the page and moves it up to show the focused field. The height that is left is reported late,
 * in steps, and wrongly after the keyboard has gone.
 */
export const addSoftKeyboard = (page: Page) => page.addInitScript(imitateSafari, KEYBOARD_HEIGHT);

function imitateSafari(keyboardHeight: number) {
  const visible = window.visualViewport as VisualViewport;
  let covered = 0;
  Object.defineProperties(visible, {
    height: { get: () => (innerHeight - covered) / visible.scale },
    offsetTop: { get: () => scrollY },
  });
  const report = (change: string) => visible.dispatchEvent(new Event(change));

  const keyboard = document.createElement('div');
  keyboard.popover = 'manual';
  // With the keyboard, Safari can scroll a page that is as high as the window.
  const room = document.createElement('div');
  addEventListener('DOMContentLoaded', () => document.body.append(keyboard, room));

  function follow() {
    const field = document.activeElement;
    const isOpen = field?.matches('input, textarea') === true;
    const height = isOpen ? Math.min(keyboardHeight, Math.round(innerHeight * 0.6)) : 0;
    if (height !== covered) {
      covered = Math.max(height, covered) / 2;
      report('resize');
    }
    setTimeout(() => {
      covered = height;
      keyboard.style.cssText = `inset: auto 0 0; width: 100%; height: ${height}px; padding: 0; border: 0; background: #ccd0d8`;
      keyboard.togglePopover(isOpen);
      if (!isOpen) return;
      report('resize');
      room.style.cssText = `position: absolute; top: 100%; width: 1px; height: ${height}px`;
      scrollBy(0, field.getBoundingClientRect().bottom - visible.height / 2);
    }, 100);
  }

  let timer: ReturnType<typeof setTimeout>;
  for (const change of ['focusin', 'focusout', 'resize']) {
    addEventListener(change, () => {
      clearTimeout(timer);
      timer = setTimeout(follow, 100);
    });
  }
  addEventListener('scroll', () => report('scroll'));
}
