import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    BsnsSerInfoMgr,
    BTL_POS_ACT_GIFT,
    BTL_POS_ACT_GIFT_COST,
    CARD_ATTR,
    DEPTH,
    EVT_ACTIVITY_INFO,
    HasOpenSkill,
    idsBetween,
    ITEM,
    MainCommon,
    MAX_RACE_TALENT_NUM,
    MsgCard2,
    partN,
    s_card,
    showCardStage,
    showSkillCell,
    ui,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import { MsgML } from '#late';
import type { PetGiftSkin } from '#types';
import { TEXT } from '#texts';

const REWARDS = [1, 2, 3, 4, 5];
const TALENTS = idsBetween(1, MAX_RACE_TALENT_NUM);

/** A gift for premium money, whose first reward activates a pet. */
export class WndPetBtlActGift extends WndBase<PetGiftSkin> {
    static get Ins(): WndPetBtlActGift {
        return Ins(WndPetBtlActGift);
    }
    static wnd = { id: WND.petPositionGift, skin: 'PetGiftSkin', zVal: DEPTH.positionGifts, need_black: true };

    private pet: CardInfo | null | undefined = null;

    /** The gift is the same for the positions of both kinds. */
    openFor(_kind?: number): void {
        UIMgr.Ins.OpenWindow(WND.petPositionGift);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        for (const n of REWARDS) this.AddEvtObj(partN(skin, 'item', n), MainCommon.ShowItemTip);
        for (const cell of [skin.show_skill1, skin.show_open_skill]) this.AddEvtObj(cell, MainCommon.OnSkillTip);
        for (const n of TALENTS) this.AddEvtObj(partN(skin, 'show_talent', n), () => this.onTalentTip(CARD_ATTR.mainSkill + n));
        this.AddClickCTEvt('buy', () => {
            const canPay = () => MainCommon.requireItems(ITEM.premiumMoney, BTL_POS_ACT_GIFT_COST),
                isOnSale = () => BsnsSerInfoMgr.Ins.canShowAct(BTL_POS_ACT_GIFT);
            if (!canPay()) return;
            askToPay(
                () => (isOnSale() ? ui.text(TEXT.askBuyTimedOffer, BTL_POS_ACT_GIFT_COST, skin.frame.title) : ''),
                () => canPay() && MsgML.CreateActivityBuyReq(BTL_POS_ACT_GIFT).send() && this.SimpleClose(),
            );
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_INFO, this.OnUpdateUI);
        MsgCard2.CreateActContentQuery(BTL_POS_ACT_GIFT).send();
        MsgCard2.CreateActPrgQuery(BTL_POS_ACT_GIFT).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            gift = BsnsSerInfoMgr.Ins.GetItem(BTL_POS_ACT_GIFT),
            rewards = gift?.itemObj ?? [];
        if (!skin) return;
        for (const n of REWARDS) {
            const reward = rewards[n - 1];
            MainCommon.SetItemByIdEff(partN(skin, 'item', n), reward?.idItemType ?? 0, reward?.unItemAmount);
            ui.showInLayout(partN(skin, 'item', n), !!reward);
        }
        ui.SetText(skin.need_num, BTL_POS_ACT_GIFT_COST);
        ui.SetEnable(skin.buy, !!gift && !gift.hasGet);
        ui.ShowCtrl(skin.sold, !!gift?.hasGet);
        this.showPet(skin, s_card.Ins.GetAcivateCard(rewards[0]?.idItemType ?? 0));
    }

    private onTalentTip(attr: number): void {
        const { pet } = this;
        if (pet) ui.openFor(WND.petSkillTip, pet.GetAttr(attr), pet.mainType, attr);
    }

    private showPet(skin: PetGiftSkin, petType: number): void {
        const pet = s_card.Ins.GetCardInfo(petType),
            row = s_card.Ins.Query(petType);
        this.pet = pet;
        ui.ShowCtrl(skin.pet_g, !!pet);
        if (!pet || !row) return;
        showCardStage(skin.stage_g, pet);
        ui.SetText(skin.battle_power, MainCommon.MoneyFormate(s_card.Ins.GetBaseBattlePower(row)));
        showSkillCell(skin.show_skill1, row.default_skill, row.mainType, CARD_ATTR.mainSkill);
        showSkillCell(skin.show_open_skill, HasOpenSkill(petType) ? row.skill_tal12 : 0, row.mainType, CARD_ATTR.godSkill);
        for (const n of TALENTS)
            showSkillCell(partN(skin, 'show_talent', n)!, pet.GetAttr(CARD_ATTR.mainSkill + n), row.mainType, CARD_ATTR.mainSkill + n);
    }
}
