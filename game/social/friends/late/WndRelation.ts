import { Ins } from '#core';
import {
    ATTR,
    BUDDY_LIST,
    CfgOpFunc,
    ENABLE_FRIEND,
    ENABLE_MASTER,
    FLAG,
    JUMP,
    MainCommon,
    MARRIAGE_OPN_LEV,
    MP_PUPIL_OPEN_LEV,
    TUTOR_TAB,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { WndBuddyInfo, WndMPMain, WndTreasureBox } from '#late';
import type { RelationsSkin } from '#types';

/** Leads to the player's friends, spouse, tutor and pupils, and to his treasure boxes. */
export class WndRelation extends WndBase<RelationsSkin> {
    static get Ins(): WndRelation {
        return Ins(WndRelation);
    }
    static wnd = { id: WND.relationsHub, skin: 'RelationsSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.showInLayout(skin.friend_g, !!ENABLE_FRIEND);
        ui.showInLayout(skin.marriage_g, ui.isBuilt(WND.couple));
        ui.showInLayout(skin.master_g, !!ENABLE_MASTER);
        this.AddEvt('bt_friend', () => {
            this.SimpleClose();
            WndBuddyInfo.Ins.OpenFor(BUDDY_LIST.followed);
        });
        this.AddEvt('bt_marriage', () => {
            if (!MainCommon.requireLevel(MARRIAGE_OPN_LEV)) return;
            this.SimpleClose();
            CfgOpFunc(JUMP.marriage);
        });
        this.AddEvt('bt_master', () => {
            if (!MainCommon.requireLevel(MP_PUPIL_OPEN_LEV)) return;
            this.SimpleClose();
            WndMPMain.Ins.OpenFor(TUTOR_TAB.tutor);
        });
        this.AddEvt('bt_bao_xiang', () => WndTreasureBox.Ins.show());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.bindDot(this.curSkin?.friend_flag, FLAG.buddy);
        this.bindDot(this.curSkin?.marriage_flag, FLAG.marriage);
        this.bindDot(this.curSkin?.master_flag, [FLAG.tutor, FLAG.pupil, FLAG.tutorApply]);
        this.bindDot(this.curSkin?.bao_xiang_flag, FLAG.treasureBox);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.SetLockLevButton(this.curSkin?.bt_master, MP_PUPIL_OPEN_LEV);
        MainCommon.SetLockLevButton(this.curSkin?.bt_marriage, MARRIAGE_OPN_LEV);
    }
}
