/*
 * Passes false to the `ScrollBar` constructor and adds nothing else.
 */
import { ScrollBar } from './ScrollBar';

export class HScrollBar extends ScrollBar {
    constructor() {
        super(false);
    }
}
