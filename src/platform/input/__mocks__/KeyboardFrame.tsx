import type { KeyboardFrameComponent, KeyboardProviderComponent } from '../KeyboardFrame.web';

export const KeyboardProvider: KeyboardProviderComponent = ({ children }) => children;

export const KeyboardFrame: KeyboardFrameComponent = ({ children, accessory, actions }) => (
  <>
    {children}
    {accessory}
    {actions}
  </>
);
