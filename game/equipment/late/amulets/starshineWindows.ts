import { type Label } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    AMULET_BASE_SKILLS,
    AMULET_SLOTS,
    amuletAttributeSkills,
    AMULETNUM,
    amuletPendingSkills,
    amuletSkills,
    askToPay,
    BaseItemRenderer,
    cardWearing,
    CHOICE,
    DEPTH,
    getGMELEDesc,
    getGMPOSDesc,
    GodMerMgr,
    hasSkillKind,
    highestFirst,
    ITEM,
    MainCommon,
    PAPER_COLOR,
    partN,
    s_amulet_attr,
    s_amulet_attr_item,
    s_amulet_master,
    s_amulet_master_item,
    s_card,
    s_item_type,
    s_skill,
    skillAtLevelOf,
    STARSHINE_AMULET_CHANGE_COST_NUM,
    STARSHINE_AMULET_CHANGE_COST_TYPE,
    STARSHINE_AMULET_INHERITED_COST,
    STARSHINE_AMULET_REFRESH_COST,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    WND,
} from '#game';
import {
    AMULET_CHOICE,
    AMULET_WORK,
    amuletName,
    openAmuletWork,
    RollToSave,
    showAmuletLines,
    showAmuletPlace,
    showAmuletSky,
    showGearCost,
    showSkillLines,
    STARSHINE_SUPER_CHOICE,
    StarShineAmuletMgr,
    WndGearBase,
    MsgVX3,
} from '#late';
import type {
    StarshineElementSkin,
    StarshineHandbookRowSkin,
    StarshineHandbookSkin,
    StarshineInheritSkin,
    StarshineMasterSkin,
    StarshineRefreshSkin,
} from '#types';
import { TEXT } from '#texts';

const ELEMENT_CHOICES = [1, 2, 3, 4];
const POSITIONS = [1, 2, 3];
const INACTIVE = 0x707070;

const elementName = (choice: number) => getGMELEDesc(StarShineAmuletMgr.Ins.elementOfChoice(choice));

/** Work on one starshine amulet. */
export abstract class WndStarshineWorkBase<S> extends WndGearBase<S> {
    protected override readonly items = [ITEM.starAmulet, ITEM.recastStone, ITEM.godKingSpar, ITEM.giftMoney];
    protected uid = 0;

    get UseItemInfo(): VQItemInfo | null {
        return VQComAttrMgr.Ins.QueryItem(this.uid);
    }
}

/** Gives a starshine amulet the skills of an ordinary one. */
export class WndStarshineAmuletSkillInherited extends WndStarshineWorkBase<StarshineInheritSkin> {
    static get Ins(): WndStarshineAmuletSkillInherited {
        return Ins(WndStarshineAmuletSkillInherited);
    }
    static wnd = { id: WND.starshineInheritance, skin: 'StarshineInheritSkin', zVal: DEPTH.starshineWork, need_black: true };

    private giverUid = 0;

    openFor(uid: number): void {
        this.uid = uid;
        this.giverUid = 0;
        UIMgr.Ins.OpenWindow(WND.starshineInheritance);
    }

    setSelect(giver: VQItemInfo): void {
        this.giverUid = giver.ID;
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('hufu2', () => ui.openFor(WND.amuletChoice, AMULET_CHOICE.inheritance));
        this.AddClickCTEvt('chuancheng', () => {
            if (!MainCommon.requireItems(ITEM.recastStone, STARSHINE_AMULET_INHERITED_COST)) return;
            if (!MsgVX3.ExchangeAmuletSkillReq(this.uid, this.giverUid).send()) return;
            // The same request once more would exchange the skills back.
            this.giverUid = 0;
            this.OnUpdateUI();
        });
    }

    protected draw(skin: StarshineInheritSkin): void {
        const giver = VQComAttrMgr.Ins.QueryItem(this.giverUid),
            card = cardWearing(this.UseItemInfo),
            kept = amuletSkills(this.UseItemInfo).slice(AMULET_BASE_SKILLS);
        [this.UseItemInfo, giver].forEach((amulet, i) => {
            showAmuletPlace(partN(skin, 'hufu', i + 1)!, amulet);
            showSkillLines(partN(skin, 'list', i + 1)!, { skills: amuletSkills(amulet, AMULET_BASE_SKILLS), card, doubles: i ? kept : [] });
        });
        ui.ShowCtrl(skin.lb_kong1, !giver);
        ui.SetEnable(skin.chuancheng, !!giver);
        showGearCost(skin.sl0, ITEM.recastStone, STARSHINE_AMULET_INHERITED_COST);
    }
}

/** Rolls new attribute skills, which replace the old ones when they are saved. */
export class WndStarshineAmuletAttrskillRefresh extends WndStarshineWorkBase<StarshineRefreshSkin> {
    static get Ins(): WndStarshineAmuletAttrskillRefresh {
        return Ins(WndStarshineAmuletAttrskillRefresh);
    }
    static wnd = { id: WND.starshineSkillRefresh, skin: 'StarshineRefreshSkin', zVal: DEPTH.starshineWork, need_black: true };

    private readonly roll = new RollToSave(() => this.OnUpdateUI());

    openFor(uid: number): void {
        this.uid = uid;
        MsgVX3.queryAmuletAttributeRecastInfoReq(uid).send();
        UIMgr.Ins.OpenWindow(WND.starshineSkillRefresh);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('kscz', () => {
            const [first, ...others] = amuletPendingSkills(this.UseItemInfo).map(skill => s_amulet_attr.Ins.QueryBySkill(skill)?.type);
            if (first && others.every(it => it === first))
                askToPay(
                    () => ui.text(TEXT.askDropRareAttributes),
                    () => this.refresh(),
                );
            else this.refresh();
        });
        this.AddEvt('bcsx', () => {
            if (amuletPendingSkills(this.UseItemInfo)[0]) MsgVX3.SaveAmuletAttributeReq(this.uid).send();
            else ui.refuse(TEXT.noNewAttributesToSave);
        });
        this.AddEvt('sxsm', () => ui.openFor(WND.starshineSkillHandbook));
        ui.SetBtnText(this.curSkin?.auto_buy, ui.text(TEXT.autoBuyAt, s_item_type.Ins.PriceText(ITEM.recastStone)));
    }

    private refresh(): void {
        const autoBuy = ui.IsSelected(this.curSkin?.auto_buy),
            cost = STARSHINE_AMULET_REFRESH_COST,
            price = (s_item_type.Ins.Query(ITEM.recastStone)?.emoney_price ?? 0) * cost,
            send = () => this.roll.send(MsgVX3.RefineAmuletAttributeReq(this.uid, autoBuy));
        if (!MainCommon.CheckItemNumEx(ITEM.recastStone, cost) && !(autoBuy && s_item_type.Ins.CanBuy(ITEM.recastStone, cost)))
            MainCommon.ItemUnEnoughTips(autoBuy ? ITEM.premiumMoney : ITEM.recastStone, autoBuy ? price : cost);
        else if (autoBuy) askToPay(() => ui.text(TEXT.askBuyRecastStonesAsNeeded, price), send, CHOICE.buyRecastStones);
        else send();
    }

    protected draw(skin: StarshineRefreshSkin): void {
        const amulet = this.UseItemInfo,
            current = amuletAttributeSkills(amulet),
            pending = amuletPendingSkills(amulet).map((skill, i) => skillAtLevelOf(skill, current[i])),
            doubles = amuletAttributeSkills(amulet && GodMerMgr.Ins.getOtherAmulet(amulet));
        showAmuletPlace(skin.hufu, amulet);
        showSkillLines(skin.list1, { attributeSkills: current, doubles });
        showSkillLines(skin.list2, { attributeSkills: pending, doubles });
        ui.ShowCtrl(skin.sm, !pending[0]);
        ui.toggleAbleShow(skin.bcsx, !!pending[0]);
        for (const button of [skin.kscz, skin.bcsx]) ui.SetEnable(button, !this.roll.isAwaited);
        showGearCost(skin.sl0, ITEM.recastStone, STARSHINE_AMULET_REFRESH_COST);
    }
}

/** All attribute skills at their highest level, by position. */
export class WndStarshineAmuletAttrskillHandbook extends WndGearBase<StarshineHandbookSkin> {
    static get Ins(): WndStarshineAmuletAttrskillHandbook {
        return Ins(WndStarshineAmuletAttrskillHandbook);
    }
    static wnd = { id: WND.starshineSkillHandbook, skin: 'StarshineHandbookSkin', zVal: DEPTH.gearHandbook, need_black: true };

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.starshineSkillHandbook);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], AttrSkillTbl);
        for (const position of POSITIONS) ui.SetBtnText(partN(this.curSkin, 'bt_pos_skill', position + 1), getGMPOSDesc(position));
        this.AddRbtEvt('bt_pos_skill1', this.OnUpdateUI);
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetSelected(this.curSkin?.bt_pos_skill1, true);
    }

    protected draw(skin: StarshineHandbookSkin): void {
        const position = ui.GetSelectionVal(skin.bt_pos_skill1);
        ui.SetListData(skin.list1, s_amulet_attr.Ins.QueryBytype(position), position);
    }
}

class AttrSkillTbl extends BaseItemRenderer<StarshineHandbookRowSkin, s_amulet_attr_item> {
    static skin = 'StarshineHandbookRowSkin';

    override OnDataChg(): void {
        ui.SetText(this.parts.label, s_skill.Ins.QueryName(this.data.skill));
        ui.SetText(this.parts.position, getGMPOSDesc(this.data.gm_pos));
        MainCommon.showAtttrSkillCompDesc(this.parts.line, s_skill.Ins.GetSkillMaxLevId(this.data.skill));
    }
}

/** Changes a starshine amulet's element. */
export class WndStarshineAmuletChange extends WndStarshineWorkBase<StarshineElementSkin> {
    static get Ins(): WndStarshineAmuletChange {
        return Ins(WndStarshineAmuletChange);
    }
    static wnd = { id: WND.starshineElementChange, skin: 'StarshineElementSkin', zVal: DEPTH.starshineWork, need_black: true };

    private choice = 0;

    private get current(): number {
        return this.UseItemInfo ? StarShineAmuletMgr.Ins.getElementChoice(this.UseItemInfo) : 0;
    }

    private costOf(choice: number): [type: number, count: number] {
        return [STARSHINE_AMULET_CHANGE_COST_TYPE[choice] ?? 0, STARSHINE_AMULET_CHANGE_COST_NUM[choice] ?? 0];
    }

    openFor(uid: number): void {
        this.uid = uid;
        this.choice = this.current;
        UIMgr.Ins.OpenWindow(WND.starshineElementChange);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const choice of ELEMENT_CHOICES) ui.SetBtnText(partN(this.curSkin, 'xb', choice), elementName(choice));
        this.AddRbtEvt('xb1', () => {
            this.choice = ui.GetSelectionVal(this.curSkin?.xb1);
            this.OnUpdateUI();
        });
        this.AddEvt('bg', this.change);
    }

    private change(): void {
        const { choice, current } = this;
        if (choice < 1 || choice === current) return;
        const priceOf = (it: number) => [this.costOf(it)[1], s_item_type.Ins.QueryName(this.costOf(it)[0])],
            send = () => {
                if (MainCommon.requireItems(...this.costOf(choice)))
                    MsgVX3.AskSetAmuletType(this.uid, choice + StarShineAmuletMgr.Ins.ELEBEG).send();
            },
            confirm = () => askToPay(() => ui.text(TEXT.askConvertAmuletElement, ...priceOf(choice)), send, CHOICE.changeAmuletElement);
        if (current === STARSHINE_SUPER_CHOICE)
            askToPay(
                () => ui.text(TEXT.askConvertElementPayToReturn, elementName(choice), ...priceOf(current)),
                confirm,
                CHOICE.leaveSuperAmulet,
            );
        else confirm();
    }

    protected draw(skin: StarshineElementSkin): void {
        const amulet = this.UseItemInfo;
        if (!amulet) return;
        MainCommon.SetGMAmuletItemByID(skin.hufu, amulet.ID);
        showAmuletSky(skin.sky, skin.gx, amulet);
        ui.SetText(skin.title, amuletName(amulet));
        ui.SetSelected(partN(skin, 'xb', this.choice), true);
        ui.SetEnable(skin.bg, this.choice !== this.current);
        showGearCost(skin.sl1, ...this.costOf(this.choice));
    }
}

/** The bonus of a card whose two starshine amulets have reached a star. */
export class WndStarshineMasterTip extends WndGearBase<StarshineMasterSkin> {
    static get Ins(): WndStarshineMasterTip {
        return Ins(WndStarshineMasterTip);
    }
    static wnd = { id: WND.starshineMasterTip, skin: 'StarshineMasterSkin', need_black: true };

    private cardUid = 0;

    /** By slot; other amulets don't count. */
    private get amulets(): (VQItemInfo | null)[] {
        return AMULET_SLOTS.map(slot => GodMerMgr.Ins.getAmuletAt(this.cardUid, slot)).map(it =>
            it?.TypeID === ITEM.starAmulet ? it : null,
        );
    }

    openFor(cardUid: number): void {
        this.cardUid = cardUid;
        UIMgr.Ins.OpenWindow(WND.starshineMasterTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.leadsTo(this.curSkin?.lev_up, () => {
            const [lowest] = this.amulets.filter(it => !!it).sort(highestFirst(it => [-GodMerMgr.Ins.GetAmuletStar(it)]));
            openAmuletWork(AMULET_WORK.starUp, lowest?.ID);
        });
    }

    protected draw(skin: StarshineMasterSkin): void {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(this.cardUid);
        if (!card) return;
        const { amulets } = this,
            stars = amulets.map(it => GodMerMgr.Ins.GetAmuletStar(it)),
            position = s_card.Ins.getPositionById(card.TypeID),
            reached = s_amulet_master.Ins.QueryItem(position, Math.min(...stars)),
            next = s_amulet_master.Ins.QueryNextLevItem(position, Math.min(...stars));
        amulets.forEach((amulet, i) => {
            const other = amulets[1 - i],
                twice = amuletSkills(amulet).filter((skill, slot, own) => hasSkillKind(own.slice(0, slot), skill));
            MainCommon.SetGMAmuletItemByID(partN(skin, 'hufu', i + 1), amulet?.ID ?? 0);
            ui.ShowCtrl(partN(skin, 'hufu', i + 1)?.add, false);
            showAmuletLines(partN(skin, 'G', i + 1)!, amulet, {
                doubles: [...twice, ...amuletSkills(other), ...amuletAttributeSkills(other)],
            });
        });
        ui.ShowCtrl(skin.null, !amulets.some(Boolean));
        ui.SetStr(skin.null.labelDisplay, TEXT.noStarshineAmuletWorn);
        ui.SetText(skin.achieve_name, reached ? ui.text(TEXT.starshineMasterTitle, reached.star) : ui.text(TEXT.starshineMasterInactive));
        ui.SetStr(skin.achieve_power, TEXT.starshineScore, MainCommon.MoneyFormate(card.GetTotalPoint()));

        const showLevel = (level: s_amulet_master_item | undefined, count: number, [goal, progress, effects]: Label[]) => {
            const descriptions = level?.skillIdArr.flatMap(skill => s_skill.Ins.Query(skill)?.getDesc(true) ?? []) ?? [];
            ui.SetText(goal, level ? ui.text(TEXT.starshineMasterGoal, level.star) : ui.text(TEXT.starshineMasterInactive));
            ui.SetTextByFlag(
                progress,
                !level ? '' : count === AMULETNUM ? ui.text(TEXT.starshineGoalReached) : `(${count}/${AMULETNUM})`,
                count === AMULETNUM,
            );
            ui.SetAllTextAttr(effects, descriptions.join('\n'), level === reached ? PAPER_COLOR.green : INACTIVE);
        };
        showLevel(reached, AMULETNUM, [skin.now_achieve_name, skin.curval, skin.nowskill]);
        if (next) showLevel(next, stars.filter(star => star >= next.star).length, [skin.fur_achieve_name, skin.furval, skin.furskill]);
        for (const part of [skin.fur, skin.lev_up]) ui.ShowCtrl(part, !!next);
    }
}
