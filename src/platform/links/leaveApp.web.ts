/**
 * Opens a page that leads back into the app by a link, such as a bank's. Change the navigation only
 * after this has resolved: in a browser that would cancel the loading of the page.
 */
export type LeaveApp = (url: string) => Promise<void>;

/**
 * Uses the app's own tab, because a new one is blocked as a pop-up when requests came between the
 * press and this call. Resolves only if the back button restores the app as it was left.
 */
export const leaveApp: LeaveApp = async (url) => {
  if (!/^https?:/i.test(url)) throw new Error('The app does not open this kind of address.');
  window.location.assign(url);
  await new Promise((resolve) => window.addEventListener('pageshow', resolve, { once: true }));
};
