import { resources } from '#engine';
import { Ins } from '#core';
import { s_card, s_item_ext, s_item_ext_item, VQDataMgrBase } from '#game';

/** Kinds of rank badges, as the card table numbers them. */
const BADGE = { xianzhen: 10, jingjie: 11, shouling: 12, xuetong: 13 } as const;

/** Names of the pictures that stand for items, cards, skills, titles and ranks. */
export class IconInfoMgr extends VQDataMgrBase {
    static get Ins(): IconInfoMgr {
        return Ins(IconInfoMgr);
    }

    static cfgName = 'icons';
    override dicData: Record<string | number, any> = {};
    private emojis: string[] = [];

    override Init(name: string): boolean {
        const icons = this.getRes(name);
        if (!icons) return false;
        this.dicData = icons;
        return this.OnInitDone(name);
    }

    /** @param plain off shows the icon that the item has for the player's job */
    QueryItem(itemType: number, plain = true): string {
        const ext = !plain && s_item_ext_item.NeedRdr() ? s_item_ext.Ins.Query(itemType) : null;
        return this.listedOrOwn(`item_${s_item_ext_item.RdrIconType(itemType, ext)}`) ?? '';
    }

    QueryCard(cardType: number): string {
        return this.icon(`card_${cardType}`);
    }

    QueryAchieveHeroCard(cardType: number): string {
        return this.QueryCard(cardType);
    }

    /** Nothing for a skill without a picture: the caller decides what stands there. */
    QuerySkill(id: number): string | undefined {
        return this.listedOrOwn(`skill_${id}`);
    }

    QueryZGSkill(id: number): string | undefined {
        return this.dicData[`zgskill_${id}`];
    }

    QueryAchIcon(id: number): string {
        return this.icon(`ach_${id}`, 'bg048_png');
    }

    QueryHonorIcon(id: number): string {
        return this.icon(`title_${id}`);
    }

    queryInstrumentBattleIcon(id: number): string {
        return this.icon(`ib_${id}`);
    }

    queryInstrumentShowIcon(id: number): string {
        return this.icon(`is_${id}`);
    }

    QueryMailPkg(key: string): string | undefined {
        return this.dicData[key] ?? this.dicData.package_0;
    }

    QueryMerUp(rank: number): string {
        return this.badge('jingjie', rank);
    }

    QueryPetUp(rank: number): string {
        return this.badge('xuetong', rank);
    }

    QueryMerDw(rank: number): string {
        return this.badge('xianzhen', rank);
    }

    QueryPetDw(rank: number): string {
        return this.badge('shouling', rank);
    }

    GetEqpPosIcon(position: number): string {
        return `wd012_${position}_png`;
    }

    /** The large picture of an item, or its icon where none is drawn. */
    QueryShowItem(id: number): string {
        const large = `show_item_${id}_png`;
        return resources.has(large) ? large : this.QueryItem(id);
    }

    /** The pictures of the chat, by their number. */
    get EmojiList(): string[] {
        if (!this.emojis.length) {
            const numberOf = (name: string) => parseInt(name.split('emoji_')[1], 10) || 0;
            this.emojis = Object.values(this.dicData)
                .filter(name => String(name).includes('emoji_'))
                .sort((a, b) => numberOf(a) - numberOf(b));
        }
        return this.emojis;
    }

    private icon(key: string, none = ''): string {
        return this.dicData[key] ?? none;
    }

    /** A picture that is named after its key needs no entry. */
    private listedOrOwn(key: string): string | undefined {
        return this.dicData[key] ?? (resources.has(`${key}_png`) ? `${key}_png` : undefined);
    }

    private badge(family: keyof typeof BADGE, rank: number): string {
        if (!rank) return `${family}_1_png`;
        const key = `${family}_${s_card.Ins.GetShowRank(BADGE[family], rank)}`;
        return this.icon(key, `${key}_png`);
    }
}
