import { Label } from './Label';

/** The text that a player changes, as a part of a text input. */
export class EditableText extends Label {
    constructor() {
        super();
        this.type = 'input';
    }
}
