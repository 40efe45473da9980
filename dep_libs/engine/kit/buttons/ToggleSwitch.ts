/*
 * Gives the toggle button a second type, with nothing added.
 */
import { ToggleButton } from './ToggleButton';

export class ToggleSwitch extends ToggleButton {}
