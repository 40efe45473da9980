import { HorizontalLayout } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    checkBagRoom,
    claimGoal,
    CommonItemNameTbl,
    DEPTH,
    GetGuildBoxVal,
    MsgGuild,
    PAPER_COLOR,
    s_achieve,
    s_gift,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import type { OpenPackageSkin } from '#types';
import { TEXT } from '#texts';

const CELL_WIDTH = 120;
/** The half cell shows that the list goes on. */
const CELLS_IN_SIGHT = 4.5;

/** Shows what a reward holds, and claims it. It doesn't follow changes after `SetInfo`. */
export class WndOpenPackage extends WndBase<OpenPackageSkin> {
    static get Ins(): WndOpenPackage {
        return Ins(WndOpenPackage);
    }
    static wnd = { id: WND.packagePreview, skin: 'Open_packageSkin', zVal: DEPTH.tip + 2, need_black: true };

    private giftId = 0;
    private canGet = false;
    private goal = 0;
    private isDone = false;
    private packageType = 0;
    private whyNot = '';

    /** @param whyNot what is missing, if its package type doesn't say it */
    SetInfo(giftId: number, canGet: boolean | number, goal: number, isDone: boolean, whyNot = ''): void {
        this.giftId = giftId;
        this.canGet = !!canGet;
        this.goal = goal;
        this.isDone = isDone;
        this.whyNot = whyNot;
    }

    /** @param packageType an achievement type, or the negated number of a guild's activity box */
    OpenFor(packageType: number): void {
        this.packageType = packageType;
        UIMgr.Ins.OpenWindow(WND.packagePreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('buy', this.onClaim);
        ui.InitList(this.curSkin?.itemlist, [], CommonItemNameTbl, Object.assign(new HorizontalLayout(), { gap: 0 }));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, canGet, isDone } = this;
        if (!skin) return;
        const contents = s_gift.Ins.QueryImm(this.giftId);
        ui.SetListData(skin.itemlist, contents, this.giftId);
        skin.itemlist.width = CELL_WIDTH * Math.min(contents.length, CELLS_IN_SIGHT);
        ui.SetBtnText(skin.buy, ui.text(isDone ? TEXT.done : canGet ? TEXT.claimBox : TEXT.goalNotYetReached));
        ui.toggleAbleShow(skin.buy, !this.isEarly, TEXT.claimEarlierAwardsFirst);
        ui.SetEnable(skin.buy, canGet && !isDone);
        skin.frame.title = ui.text(this.packageType < 0 ? TEXT.guildLivenessBox : TEXT.awardPreview);
        const condition = this.condition();
        ui.SetTextFlow(skin.desc, condition);
        ui.showInLayout(skin.desc, !!condition);
    }

    /** The reward is ready, but an earlier one of its kind comes first. */
    private get isEarly(): boolean {
        const type = this.packageType,
            goal = s_achieve.Ins.QueryForTask(type, this.goal);
        if (!this.canGet || this.isDone) return false;
        return type < 0 ? !isNextBox(-type) : !!goal && s_achieve.Ins.IsJumpGet(goal);
    }

    private condition(): string {
        const type = this.packageType;
        if (type < 0) return ui.text(TEXT.guildBoxNeedsLiveness, GetGuildBoxVal(-type));
        if (!ui.callWndFn(WND.petChallenge, 'IsPetMaxPointAchieve', type)) return this.whyNot;
        const chapter = type - Number(ui.callWndFn(WND.petChallenge, 'GetPetMaxPointBegId')) + 1;
        return ui.text(TEXT.boxNeedsChapterStars, 0x4f4f4f, PAPER_COLOR.green, chapter, this.goal);
    }

    private onClaim(): void {
        const type = this.packageType;
        if (type < 0 ? claimGuildBox(-type) : claimGoal(s_achieve.Ins.QueryForTask(type, this.goal))) this.SimpleClose();
    }
}

/** The boxes are claimed in order. */
const isNextBox = (box: number) => (VQGuildMgr.Ins.GetMyGuildInfo()?.u8ActiveGiftProgress ?? 0) + 1 === box;

/** Returns whether it was asked for. */
function claimGuildBox(box: number): boolean {
    if (!checkBagRoom() || !VQGuildMgr.Ins.GetMyGuildInfo()) return false;
    if (isNextBox(box)) return MsgGuild.CreateGetActiveGiftReq(box).send();
    return ui.refuse(TEXT.claimEarlierAwardsFirst);
}
