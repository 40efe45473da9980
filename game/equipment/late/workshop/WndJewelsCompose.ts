import { Ins, Observer } from '#core';
import {
    DEPTH,
    EVT_ITEM_CREATED,
    EVT_JEWELS_CREATED,
    FreeVipMgr,
    ITEM,
    MsgH5,
    NewJewelMgr,
    ONE_KEY_JEWEL_COMPOSE_VIP_LEV,
    s_item_create,
    ui,
    WND,
} from '#game';
import { copiesOf, WndForgeBase, WndForgeChoiceBase, type ForgePiece } from '#late';
import { TEXT } from '#texts';

/** Tells the player when the free VIP level is too low. */
export function mayComposeAllJewels(): boolean {
    if (FreeVipMgr.Ins.GetLevel() >= ONE_KEY_JEWEL_COMPOSE_VIP_LEV) return true;
    return ui.refuse(TEXT.oneKeyJewelsNeedsFreeVip, ONE_KEY_JEWEL_COMPOSE_VIP_LEV);
}

/** Makes a jewel of the next level out of three alike. */
export class WndJewelsCompose extends WndForgeBase {
    static get Ins(): WndJewelsCompose {
        return Ins(WndJewelsCompose);
    }
    static wnd = { id: WND.jewelCompose, skin: 'ForgeSkin' };

    protected readonly pickerId = WND.jewelComposeChoice;
    protected readonly refusals = { noThree: TEXT.noThreeSameJewels, notFull: TEXT.placeThreeSameJewels };
    readonly noneText = TEXT.noJewelsForForge;
    protected readonly pauses = { compose: 500, oneKey: 0 };
    protected readonly oneKeyVip = ONE_KEY_JEWEL_COMPOSE_VIP_LEV;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.SetImg(this.curSkin?.scene, 'forge_jewels_png');
        ui.SetStr(this.curSkin?.hint, TEXT.composeJewelsHint);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEM_CREATED, this.startOver);
        this.listen(Observer, EVT_JEWELS_CREATED, this.startOver);
    }

    protected listPieces(): ForgePiece[] {
        return NewJewelMgr.Ins.inBag().flatMap(item => (NewJewelMgr.Ins.isMax(item.TypeID) ? [] : copiesOf(item, item.Num)));
    }

    protected groupOf(type: number): number {
        return type;
    }

    protected recipeOf(type: number) {
        const recipe = type ? s_item_create.Ins.Query(NewJewelMgr.Ins.getNextId(type)) : undefined;
        return recipe && { result: recipe.id, costItem: ITEM.money, costNum: recipe.money };
    }

    protected send([first]: ForgePiece[]): void {
        MsgH5.CreateItemCreateReq(NewJewelMgr.Ins.getNextId(first.dInfo.TypeID), 1).send();
    }

    protected onOneKey(): void {
        ui.openFor(WND.jewelComposeAll);
    }
}

export class WndJewelCreateChoose extends WndForgeChoiceBase {
    static get Ins(): WndJewelCreateChoose {
        return Ins(WndJewelCreateChoose);
    }
    static wnd = { id: WND.jewelComposeChoice, skin: 'ForgeChoiceSkin', zVal: DEPTH.equipmentPopUp, need_black: true };

    protected readonly forge = WndJewelsCompose.Ins;
    protected readonly titleText = TEXT.chooseJewels;
    protected readonly keepsLocks = true;
}
