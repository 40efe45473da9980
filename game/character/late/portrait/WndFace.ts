import { Ins, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CARD_KIND,
    Config,
    FaceMgr,
    GetJobByLookID,
    getTimeServer2YYMMDDHHMMSS,
    goodsLayout,
    IconInfoMgr,
    MainCommon,
    MsgML2,
    ownAttr,
    s_card,
    SDK_LOOKFACE_ID,
    SDKIconMgr,
    ui,
    USER_DATA,
    UserDataMgr,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import type { ChangeNameSwitchiconTbl, FacesSkin } from '#types';
import { TEXT } from '#texts';

const COLUMNS = 4;

function mayReset(): boolean {
    if (UserDataMgr.Ins.GetData(USER_DATA.noPortraitResetDay) !== Math.floor(getTimeServer2YYMMDDHHMMSS() / 1000000)) return true;
    return ui.refuse(TEXT.faceChangesOfDayUsed);
}

/** The choice of the portrait: an owned face, the job's own, or the picture of the channel's account. */
export class WndFace extends WndBase<FacesSkin> {
    static get Ins(): WndFace {
        return Ins(WndFace);
    }
    static wnd = { id: WND.faces, skin: 'FacesSkin', need_black: true };

    /** Chosen, and not saved yet. */
    private curLook = 0;

    openFor(): void {
        const open = () => UIMgr.Ins.OpenWindow(WND.faces);
        // A player who keeps the account's picture to himself still chooses among his faces.
        if (Config.OpenSDKHead()) SDKIconMgr.Ins.checkSDKHead(open, open);
        else open();
    }

    get CurLook(): number {
        return this.curLook || FaceMgr.Ins.onId;
    }

    set CurLook(face: number) {
        this.curLook = face;
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('save', () => this.curLook && MsgML2.AskChangeFace(this.curLook).send());
        this.AddClickCTEvt('revert', () => mayReset() && MsgML2.AskChangeFace(0).send());
        this.AddClickCTEvt('use_channel', () => mayReset() && SDKIconMgr.Ins.checkSDKHead(() => SDKIconMgr.Ins.setDefSDKHead()));
        ui.InitList(this.curSkin?.list, [], FaceTbl, goodsLayout(COLUMNS));
    }

    override OnInit(): void {
        super.OnInit();
        this.curLook = 0;
        this.listen(VQAttrObserver, ATTR.look, () => (this.CurLook = 0));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            look = ownAttr(ATTR.look),
            faces = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.face).map(card => card.TypeID),
            withFace = (face: number) => look - FaceMgr.Ins.onId + face,
            player = ownAttr(ATTR.id);
        if (!skin) return;
        ui.showInLayout(skin.wx, Config.OpenSDKHead());
        if (Config.OpenSDKHead()) SDKIconMgr.Ins.SetSDKHeadImg(skin.channel_face, withFace(SDK_LOOKFACE_ID), player);
        MainCommon.SetRoleIcon(skin.default_face, withFace(GetJobByLookID(look).defLookFace));
        MainCommon.SetRoleIcon(skin.portrait, withFace(this.CurLook), player);
        ui.SetListData(skin.list, faces);
        ui.ShowCtrl(skin.none, !faces.length);
        ui.toggleAbleShow(skin.save, !!this.curLook, TEXT.chooseFaceFirst);
    }
}

class FaceTbl extends BaseItemRenderer<ChangeNameSwitchiconTbl, number> {
    static skin = 'Change_name_switchicon_tbl';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => (WndFace.Ins.CurLook = this.data));
    }

    override OnDataChg(): void {
        const { parts, data: face } = this;
        ui.SetImg(parts.icon, IconInfoMgr.Ins.QueryCard(face));
        ui.SetText(parts.icon_name, s_card.Ins.QueryName(face));
        ui.ShowCtrl(parts.chosen, WndFace.Ins.CurLook === face);
        ui.ShowCtrl(parts.equiped, FaceMgr.Ins.CheckOn(face));
    }
}
