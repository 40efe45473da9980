/*
 * Fixes the shared scroll bar logic to the vertical axis.
 */
import { ScrollBar } from './ScrollBar';

export class VScrollBar extends ScrollBar {
    constructor() {
        super(true);
    }
}
