import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** A step of the new player's guide: a speech, or a walk. */
export class s_guide_new_item extends RowOf({
    id: 0,
    order: 0,
    is_speech: 0,
    speech_content: '',
    is_move: 0,
    move_x: 0,
    move_y: 0,
    npc_image: '',
    npc_name: '',
}) {}

/** By the step's order. */
export class s_guide_new extends KeyTable(s_guide_new_item) {
    static get Ins(): s_guide_new {
        return Ins(s_guide_new);
    }
    override keyIndex = s_guide_new_item.prototype.places.order;
}
