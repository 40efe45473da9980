/*
 * Passes false to the `Slider` constructor and adds nothing else.
 */
import { Slider } from './Slider';

export class HSlider extends Slider {
    constructor() {
        super(false);
    }
}
