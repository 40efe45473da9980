/*
 * Runs the shared linear layout horizontally, selected by the argument `false`.
 */
import { LinearLayout } from './LinearLayout';

export class HorizontalLayout extends LinearLayout {
    constructor() {
        super(false);
    }
}
