import { Ins, Observer, UIMgr, type UISkinBase } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    DEPTH,
    EVT_BUDDY_CARD,
    EVT_TUTOR_AGREED,
    EVT_TUTOR_APPLY,
    EVT_TUTOR_RECORDS,
    EVT_TUTOR_RELATION,
    EVT_TUTOR_SUGGESTIONS,
    MainCommon,
    MAX_PUPIL_NUM,
    MP_TUTOR_OPEN_LEV,
    OpenSubWnd,
    ownAttr,
    TUTOR_TAB,
    ui,
    WND,
    WndBase,
} from '#game';
import {
    MsgQOLM,
    MsgTutor,
    openPlayer,
    showPlayer,
    TUTOR_RECORDS,
    TransferShow,
    TutorMgr,
    TutorRecommendMgr,
    TutorRecordMgr,
    VQBuddyInfoMgr,
    WndMPMain,
    WndPriChat,
    type RmdPupilInfo,
    type TutorRecordInfo,
} from '#late';
import type { TutorApplicationSkin, TutorListSkin, TutorRecordsSkin, TutorRecordSkin, TutorSuggestionSkin } from '#types';
import { TEXT } from '#texts';

/** Tutors who want to take the player as their pupil. */
export class WndTutorApplys extends WndBase<TutorListSkin> {
    static get Ins(): WndTutorApplys {
        return Ins(WndTutorApplys);
    }
    static wnd = { id: WND.tutorApplications, skin: 'TutorListSkin' };

    openFor(parent: UISkinBase | null = null): void {
        OpenSubWnd(WND.tutorApplications, parent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], TutorApplyTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_TUTOR_APPLY, EVT_BUDDY_CARD]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_TUTOR_AGREED, () => WndMPMain.Ins.OpenFor(TUTOR_TAB.tutor));
        for (const tutor of TutorMgr.Ins.GetTutorIds()) VQBuddyInfoMgr.Ins.QueryCBInfo(tutor, true);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const tutors = [...TutorMgr.Ins.GetTutorIds()];
        ui.SetListData(this.curSkin?.list, tutors);
        this.showNone(this.curSkin?.null, !tutors.length);
    }
}

class TutorApplyTbl extends BaseItemRenderer<TutorApplicationSkin, number> {
    static skin = 'TutorApplicationSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this.parts.who.head, () => openPlayer(this.data));
        const onTap = (part: 'ok' | 'cancel', act: () => void) =>
            ui.AddClickCTEvt(this.parts[part], () => VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(this.data) && act(), this);
        onTap('ok', () => MsgTutor.AgreePupilReq(this.data).send());
        onTap('cancel', () => {
            const request = MsgQOLM.DeclineTutorReq(this.data);
            if (request.refuseHasty()) return;
            // The server must hear of it, or the application is back with the next login.
            request.sendReliably();
            TutorMgr.Ins.DelTutorId(this.data);
        });
    }

    override OnDataChg(): void {
        showPlayer(this.parts.who, VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(this.data));
    }
}

/** Players whom a tutor could take. */
export class WndRmdPupils extends WndBase<TutorListSkin> {
    static get Ins(): WndRmdPupils {
        return Ins(WndRmdPupils);
    }
    static wnd = { id: WND.recommendedPupils, skin: 'TutorListSkin' };

    openFor(parent: UISkinBase | null = null): void {
        OpenSubWnd(WND.recommendedPupils, parent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], RmdPupilTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_TUTOR_SUGGESTIONS, EVT_TUTOR_RELATION]) this.listen(Observer, event, this.OnUpdateUI);
        if (MainCommon.CheckTeamLev(MP_TUTOR_OPEN_LEV)) MsgTutor.QueryRmdPupilsReq().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const pupils = [...TutorRecommendMgr.Ins.GetRmdPupilInfos()];
        ui.SetListData(this.curSkin?.list, pupils);
        this.showNone(this.curSkin?.null, !pupils.length);
    }
}

class RmdPupilTbl extends BaseItemRenderer<TutorSuggestionSkin, RmdPupilInfo> {
    static skin = 'TutorSuggestionSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this.parts.who.head, () => openPlayer(this.data.idUser, this.data.szName));
        ui.AddClickCTEvt(this.parts.bt_get_pupil, this.apply, this);
    }

    private apply(): void {
        TutorMgr.Ins.apply(this.data.idUser, this.data.u8Level);
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            { idUser: uid, szName: uName, u32LookFace, bOnline, i64BattlePower, u8Level, u8VipLevel, stateDesc } = data;
        showPlayer(parts.who, { uid, uName, u32LookFace, bOnline, i64BattlePower, u8Level, u8VipLevel, stateDesc });
        ui.SetStr(parts.perfect_num, TEXT.fullGraduations, data.u32PerfectGraduate);
        const mayTake = TutorMgr.Ins.GetPupils().length < MAX_PUPIL_NUM && !TutorMgr.Ins.GetPupilInfo(uid);
        ui.toggleAbleShow(parts.bt_get_pupil, mayTake, () => this.apply());
    }
}

/** The best tutors, or the best pupils. */
export class WndTutorRecords extends WndBase<TutorRecordsSkin> {
    static get Ins(): WndTutorRecords {
        return Ins(WndTutorRecords);
    }
    static wnd = { id: WND.tutorRecords, skin: 'TutorRecordsSkin', need_black: true };

    kind: number = TUTOR_RECORDS.tutors;

    /** @param kind one of `TUTOR_RECORDS` */
    OpenFor(kind: number): void {
        this.kind = kind;
        UIMgr.Ins.OpenWindow(WND.tutorRecords);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], TutorRecordTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_TUTOR_RECORDS, this.OnUpdateUI);
        MsgTutor.QueryTutorRecordReq(this.kind).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this;
        if (!skin) return;
        skin.title.title = ui.text(this.kind === TUTOR_RECORDS.tutors ? TEXT.bestTutors : TEXT.bestApprentices);
        ui.SetListData(skin.list, [...TutorRecordMgr.Ins.GetTutorRecords(this.kind)], this.kind);
    }
}

class TutorRecordTbl extends BaseItemRenderer<TutorRecordSkin, TutorRecordInfo> {
    static skin = 'TutorRecordSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this.parts.who.head, () => openPlayer(this.data.idUser, this.data.uName));
        ui.AddClickCTEvt(this.parts.talk, () => WndPriChat.Ins.OpnChatWnd(this.data.idUser), this);
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        showPlayer(parts.who, {
            uid: data.idUser,
            uName: data.uName,
            u32LookFace: data.i64Lookface,
            u8Level: data.u16Lev,
            i64BattlePower: data.i64BattlePower,
            u8VipLevel: 0,
            bOnline: false,
            stateDesc: '',
        });
        ui.SetStr(
            parts.desc,
            WndTutorRecords.Ins.kind === TUTOR_RECORDS.tutors ? TEXT.apprenticesFullyTaught : TEXT.tutorTasksCompleted,
            data.u16Count,
        );
    }
}

/** Experience goes from the tutor to the pupil. */
export class WndMPExpPrg extends TransferShow {
    static get Ins(): WndMPExpPrg {
        return Ins(WndMPExpPrg);
    }
    static wnd = { id: WND.tutorTransferProgress, skin: 'TransferShowSkin', zVal: DEPTH.notice, need_black: true };

    private isPupil = false;

    /** @param mode 0 sent as the tutor, 1 taken as the pupil */
    OpenFor(mode: number, pupil = 0): void {
        this.isPupil = mode === 1;
        [this.giver, this.receiver] = this.isPupil ? [TutorMgr.Ins.getTutorId(), ownAttr(ATTR.id)] : [ownAttr(ATTR.id), pupil];
        UIMgr.Ins.OpenWindow(WND.tutorTransferProgress);
    }

    protected override effects() {
        return { middle: 'chuangong', [this.isPupil ? 'receiver' : 'giver']: 'jjy' };
    }
}
