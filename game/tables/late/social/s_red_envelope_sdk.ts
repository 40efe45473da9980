import { Ins } from '#core';
import { ChannelTable, RowOf } from '#game';

export class s_red_envelope_sdk_item extends RowOf({ id: 0, typeId: 0, desc: '', sdkType: 0 }) {}

/** Titles of guild red envelopes, by what they were given for. */
export class s_red_envelope_sdk extends ChannelTable(s_red_envelope_sdk_item, 'sdkType') {
    static get Ins(): s_red_envelope_sdk {
        return Ins(s_red_envelope_sdk);
    }
    override keyIndex = s_red_envelope_sdk_item.prototype.places.typeId;
}
