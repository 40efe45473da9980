import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_card_sound_item extends RowOf({
    /** Card type. */
    id: 0,
    /** Painting; "0" for none, as with the sound. */
    img: '',
    /** Quote beside the painting. */
    txt: '',
    name_img: '',
    sound: '',
    /** What the card says when it arrives. */
    speak_txt: '',
}) {}

/** Paintings and voices of cards. */
export class s_card_sound extends KeyTable(s_card_sound_item) {
    static get Ins(): s_card_sound {
        return Ins(s_card_sound);
    }
}
