import { MainCommon, ui } from '#game';
import { ChatInfoTblBase, chatTextColor, showChatText } from '#late';
import type { Chat1TblSkin } from '#types';

/** What a row of a large chat list shows. */
export interface Bubble {
    side: 'others' | 'own' | 'system';
    head?: { look: number; player: number };
    name: string;
    color: number;
    /** Word for the channel. */
    label: string;
    /** A tap on the name leads to the player. */
    isLinked?: boolean;
    markup: string;
}

const SKINS = { others: 'Chat_1_tblSkin', own: 'Chat_2_tblSkin', system: 'Chat_3_tblSkin' };

/** A chat line with head, name and words, on the left, on the right, or across the list. */
export abstract class ChatBubbleTbl<D> extends ChatInfoTblBase<Chat1TblSkin, D> {
    protected abstract bubble(): Bubble;

    constructor() {
        super();
        this.addEventListener('complete', this.dataChanged, this);
    }

    override dataChanged(): void {
        if (!this._data) return;
        this.mySkin = SKINS[this.bubble().side];
        // The skin of the other side may still load: until then the row is hidden.
        this.visible = !this._skinComes;
        super.dataChanged();
    }

    override OnDataChg(): void {
        const { parts } = this,
            { head, name, color, label, isLinked = false, markup } = this.bubble();
        ui.ShowCtrl(parts.iconG, !!head);
        if (head) MainCommon.SetRoleTopEff(parts.item, head.look, head.player);
        ui.SetText(parts.user_name, name);
        ui.SetTxtColor(parts.user_name, color);
        ui.ShowCtrl(parts.userLine, isLinked);
        ui.SetEnable(parts.user_name, isLinked);
        ui.SetText(parts.chat, label);
        ui.showInLayout(parts.labelG, !!label);
        ui.SetTxtColor(parts.text_g, chatTextColor(2));
        showChatText(parts.text_g, markup);
    }
}
