/*
 * A toggle button under another type, with nothing added or overridden.
 */
import { ToggleButton } from './ToggleButton';

export class CheckBox extends ToggleButton {}
