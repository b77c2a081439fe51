export { KeyboardScrollView } from '../KeyboardScrollView.web';
