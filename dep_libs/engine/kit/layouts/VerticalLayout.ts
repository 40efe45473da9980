/*
 * Stacks elements from top to bottom by passing `LinearLayout` its upright flag.
 */
import { LinearLayout } from './LinearLayout';

export class VerticalLayout extends LinearLayout {
    constructor() {
        super(true);
    }
}
