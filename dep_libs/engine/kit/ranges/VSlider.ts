/*
 * Fixes the shared slider logic to the vertical axis, minimum lowest.
 */
import { Slider } from './Slider';

export class VSlider extends Slider {
    constructor() {
        super(true);
    }
}
