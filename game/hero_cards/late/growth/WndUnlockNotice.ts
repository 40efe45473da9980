import { Ins, UIMgr } from '#core';
import {
    DEPTH,
    GM_ESKILL1_LEV_RANK,
    IconInfoMgr,
    MainCommon,
    s_card,
    s_item_type,
    s_sys_open_limit,
    showCardStage,
    SYSTEM,
    ui,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import { AMULET_SLOT_ICON } from '#late';
import type { UnlockNoticeSkin } from '#types';
import { TEXT } from '#texts';

interface Notice {
    card?: CardInfo | null;
    /** The rank whose look the card shows here, if not its usual one. */
    lookRank?: number;
    icon: string;
    text: string;
}

/** Tells of one thing that a card has unlocked. */
export class WndUnlockNotice extends WndBase<UnlockNoticeSkin> {
    private notice: Notice | null = null;

    protected tell(id: number, notice: Notice): void {
        this.notice = notice;
        UIMgr.Ins.OpenWindow(id);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, notice } = this;
        if (!skin || !notice) return;
        ui.showInLayout(skin.stand, !!notice.card);
        if (notice.card) showCardStage(skin.stand, notice.card, undefined, notice.lookRank);
        ui.SetImg(skin.icon, notice.icon);
        ui.SetText(skin.desc, notice.text);
    }
}

export class WndHighestRankNotice extends WndUnlockNotice {
    static get Ins(): WndHighestRankNotice {
        return Ins(WndHighestRankNotice);
    }
    static wnd = { id: WND.highestRankNotice, skin: 'UnlockNoticeSkin', zVal: DEPTH.cardShow, need_black: true };

    openFor(card: CardInfo): void {
        this.tell(WND.highestRankNotice, {
            card,
            icon: 'entry_artifact_png',
            text: ui.text(TEXT.artifactSlotOpenedNews, card.rank),
        });
    }
}

export class WndNewLookNotice extends WndUnlockNotice {
    static get Ins(): WndNewLookNotice {
        return Ins(WndNewLookNotice);
    }
    static wnd = { id: WND.newLookNotice, skin: 'UnlockNoticeSkin', zVal: DEPTH.cardShow, need_black: true };

    openFor(card: CardInfo): void {
        this.tell(WND.newLookNotice, {
            card,
            lookRank: card.rank,
            icon: MainCommon.getPetIconByTypeId(card.TypeID),
            text: ui.text(TEXT.godNewLookNews),
        });
    }
}

export class WndSkillSlotNotice extends WndUnlockNotice {
    static get Ins(): WndSkillSlotNotice {
        return Ins(WndSkillSlotNotice);
    }
    static wnd = { id: WND.skillSlotNotice, skin: 'UnlockNoticeSkin', zVal: DEPTH.cardShow, need_black: true };

    openFor(card: CardInfo): void {
        this.tell(WND.skillSlotNotice, {
            card,
            icon: AMULET_SLOT_ICON,
            text: ui.text(TEXT.amuletSlotOpenedNews, card.rank > GM_ESKILL1_LEV_RANK ? 2 : 1),
        });
    }
}

export class WndTalentBoxNotice extends WndUnlockNotice {
    static get Ins(): WndTalentBoxNotice {
        return Ins(WndTalentBoxNotice);
    }
    static wnd = { id: WND.talentBoxNotice, skin: 'UnlockNoticeSkin', zVal: DEPTH.cardShow, need_black: true };

    openFor(card: CardInfo, box: number): void {
        this.tell(WND.talentBoxNotice, { card, icon: 'book_blue_png', text: ui.text(TEXT.skillSlotOpenedNews, box) });
    }
}

export class WndCardGainedNotice extends WndUnlockNotice {
    static get Ins(): WndCardGainedNotice {
        return Ins(WndCardGainedNotice);
    }
    static wnd = { id: WND.cardGainedNotice, skin: 'UnlockNoticeSkin', zVal: DEPTH.cardShow, need_black: true };

    openFor(cardType: number, _isNew = true): void {
        this.tell(WND.cardGainedNotice, {
            icon: MainCommon.getPetIconByTypeId(cardType),
            text: ui.text(TEXT.godGainedNews, s_card.Ins.QueryName(cardType)),
        });
    }
}

export class WndChipNotice extends WndUnlockNotice {
    static get Ins(): WndChipNotice {
        return Ins(WndChipNotice);
    }
    static wnd = { id: WND.chipUnlockedNotice, skin: 'UnlockNoticeSkin', zVal: DEPTH.cardShow, need_black: true };

    openFor(chip: number): void {
        const level = s_sys_open_limit.Ins.getLev(SYSTEM.chipPk);
        this.tell(WND.chipUnlockedNotice, {
            icon: IconInfoMgr.Ins.QueryItem(chip),
            text: ui.text(
                MainCommon.CheckTeamLev(level) ? TEXT.chipUnlockedNews : TEXT.chipUnlockedForLevel,
                s_item_type.Ins.QueryName(chip),
                level,
            ),
        });
    }
}
