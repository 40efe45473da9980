import { Ins } from '#core';
import { ChannelTable, RowOf } from '#game';

export class s_server_red_envelope_sdk_item extends RowOf({ id: 0, typeId: 0, desc: '', sdkType: 0 }) {}

/** Announcements of server red envelopes, by their row there. */
export class s_server_red_envelope_sdk extends ChannelTable(s_server_red_envelope_sdk_item, 'sdkType') {
    static get Ins(): s_server_red_envelope_sdk {
        return Ins(s_server_red_envelope_sdk);
    }
    override keyIndex = s_server_red_envelope_sdk_item.prototype.places.typeId;
}
