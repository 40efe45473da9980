import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    GOAL,
    GOAL_CATEGORY,
    SECOND_MS,
    type AwardRecord,
    BaseItemRenderer,
    clockText,
    CommonItemTbl,
    DAY_SECONDS,
    EVT_ACHIEVE_PROGRESS,
    EVT_GUILD_INFO,
    FLAG,
    Flag,
    HOUR_SECONDS,
    HUNT_DOT,
    ITEM,
    MainCommon,
    rowLayout,
    s_achieve,
    s_gift,
    SerTimeMgr,
    ui,
    VQAchObserver,
    VQAttrObserver,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import { askForMembers, HUNT_AWARDS, MsgGuild, s_hunt_auction, s_hunt_auction_detail, type s_hunt_auction_item } from '#late';
import type { HuntBoxesSkin, HuntBoxRowSkin } from '#types';
import { TEXT } from '#texts';

const BOX_WIDTH = 160;
const SUNDAY = 0,
    SATURDAY = 6;
/** The hunt ends on Saturday, two hours before midnight. */
const END_BEFORE_MIDNIGHT = 2 * HOUR_SECONDS;
const RULES = [TEXT.huntChestRulesTitle, TEXT.huntChestRules] as const;

/** The guild's hunt points as a place on the row of boxes, each of which is one wide and has its goal in its middle. */
export function placeAmongBoxes(points: number, goals: readonly number[]): { place: number; reached: number } {
    const next = goals.findIndex(goal => goal > points);
    if (next < 0) return { place: goals.length, reached: goals.length - 1 };
    if (!next) return { place: points / goals[0] / 2, reached: 0 };
    const share = (points - goals[next - 1]) / (goals[next] - goals[next - 1]);
    return { place: next - 0.5 + share, reached: next - 1 };
}

/** The boxes that the guild's hunt points fill during a week. */
export class WndHuntBox extends WndBase<HuntBoxesSkin> {
    static get Ins(): WndHuntBox {
        return Ins(WndHuntBox);
    }
    static wnd = { id: WND.huntBoxes, skin: 'HuntBoxesSkin', need_black: true };

    private selectId = 0;
    /** The box that was last reached when it was drawn. */
    private reached = -1;

    private get boxes(): s_hunt_auction_item[] {
        return s_hunt_auction.Ins.ofType(HUNT_AWARDS.boxes);
    }

    get getHuntPoint(): number {
        return VQGuildMgr.Ins.GetMyGuildInfo()?.huntPoint ?? 0;
    }
    get getSelectId(): number {
        return this.selectId;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], HuntBoxTbl);
        ui.InitList(this.curSkin?.list2, [], CommonItemTbl, rowLayout());
        this.AddEvt('item1', MainCommon.ShowItemTip);
        this.AddEvt('grjl', () => ui.openFor(WND.huntAchievements));
        this.AddEvt('grgx', () => ui.openFor(WND.huntMemberRank));
        this.AddEvt('cygx', () => ui.openFor(WND.huntGuildRank));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...RULES));
        this.AddEvt('go', () => {
            const box = s_hunt_auction.Ins.Query(this.selectId);
            if (box) ui.openFor(WND.description, box.desc);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.reached = -1;
        this.listen(Observer, EVT_GUILD_INFO, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.huntScore, this.OnUpdateUI);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.updAchShow);
        this.listen(VQAchObserver, GOAL.huntPoints, this.updAchShow);
        this.bindDot(this.curSkin?.grjl_flag, FLAG.huntBoss, () => Flag.Get(FLAG.huntBoss, HUNT_DOT.award));
        this.every(SECOND_MS, this.updTime);
        MsgGuild.CreateQueryMyInfo().send();
        askForMembers();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, boxes, getHuntPoint: points } = this,
            { place, reached } = placeAmongBoxes(
                points,
                boxes.map(it => it.param1),
            );
        if (!skin || !boxes.length) return;
        const width = BOX_WIDTH * boxes.length;
        ui.SetText(skin.sld, place === boxes.length ? ui.text(TEXT.bestHuntChestReached) : points);
        skin.pro.width = skin.list1.width = width;
        ui.SetPrgInfo(skin.pro, Math.round(10 * place), 10 * boxes.length);
        ui.ShowCtrl(skin.pro.vqPrgVal, false);
        skin.jiantou.x = Math.max(skin.jiantou.width / 2, (width * place) / boxes.length);
        ui.SetListData(skin.list1, boxes);
        // The player's own choice stays until the next box is reached.
        if (reached !== this.reached) {
            this.updRewardList(boxes[reached]);
            ui.SetScrollX(
                skin.box,
                Math.min(width - skin.box.width, Math.max(0, width * (place / boxes.length) - skin.box.width / 2)),
                true,
            );
        }
        this.reached = reached;
        this.updAchShow();
        this.updTime();
    }

    /** Shows what a box holds. */
    updRewardList(box: s_hunt_auction_item): void {
        this.selectId = box.id;
        const gifts = s_hunt_auction_detail.Ins.getGiftArrByType(box.reward_id_beg).flatMap(([id]): AwardRecord[] => {
            const { gift_id, num } = s_hunt_auction_detail.Ins.Query(id)!;
            return Array.from({ length: num }, () => [...s_gift.Ins.QueryImm(gift_id)]).flat();
        });
        ui.SetText(this.curSkin?.bx_name, box.desc1);
        ui.SetListData(this.curSkin?.list2, gifts, box.id);
        ui.SetListData(this.curSkin?.list1, this.boxes);
    }

    private updAchShow(): void {
        const reached = Math.max(0, AchieveMgr.Ins.GetTotalVal(GOAL.huntPoints)),
            goals = s_achieve.Ins.QuerySubList(GOAL_CATEGORY.hunt, GOAL.huntPoints),
            next = goals.find(it => it.GoalVal > reached) ?? goals.at(-1);
        if (!next) return;
        ui.SetText(
            this.curSkin?.value_info,
            next.GoalVal > reached ? ui.text(TEXT.progressOfNeeded, reached, next.GoalVal) : ui.text(TEXT.done),
        );
        MainCommon.SetItemById(this.curSkin?.item1, next.GiftArr[0].itemtype, next.GiftArr[0].item_data);
    }

    private updTime(): void {
        const weekday = SerTimeMgr.Ins.ServerDate.getDay(),
            today = SerTimeMgr.Ins.getLeftTimeToday(),
            left = weekday === SUNDAY ? today : today + DAY_SECONDS * (SATURDAY - weekday) - END_BEFORE_MIDNIGHT;
        const isOver = left < 0;
        ui.SetText(this.curSkin?.timeTxt, isOver ? '' : ui.text(weekday === SUNDAY ? TEXT.huntWeekBeginsIn : TEXT.huntEndsIn));
        ui.SetText(this.curSkin?.djs, isOver ? ui.text(TEXT.huntOverThisWeek) : clockText(left));
    }
}

class HuntBoxTbl extends BaseItemRenderer<HuntBoxRowSkin, s_hunt_auction_item> {
    static skin = 'HuntBoxRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('zm7z', () => WndHuntBox.Ins.updRewardList(this.data));
    }

    override OnDataChg(): void {
        const { parts, data: box } = this,
            points = WndHuntBox.Ins.getHuntPoint,
            isLast = box.param2 === s_hunt_auction.Ins.getMaxPoint(),
            isReached = box.param1 <= points && (points <= box.param2 || isLast);
        ui.SetText(parts.text, box.param1);
        ui.ShowCtrl(parts.sd, box.param1 > points);
        ui.ShowCtrl(parts.bg1, box.id === WndHuntBox.Ins.getSelectId);
        ui.ShowCtrl(parts.bg2, isReached);
        ui.SetImg(parts.bx_1, isReached ? `${box.img.slice(0, -1)}2_png` : `${box.img}_png`);
    }
}
