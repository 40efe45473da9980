import { BaseItemRenderer, MainCommon, s_gift, ui } from '#game';
import { s_pk_daypos_award } from '#late';
import type { EventRankRowSkin } from '#types';
import { TEXT } from '#texts';

/** A place in the ranking of an event, with what it earns now. */
export interface EventRankRow {
    place: number;
    /** None for a place that nobody holds. */
    name?: string;
    value?: string | number;
    gift?: number;
    /** Why it earns less than its place would. */
    note?: string;
}

/** What a place earns: its bracket's gift, or, with a value below the bracket's least, the best that the value reaches. */
export function awardOfPlace(
    rankType: number,
    place: number,
    value: number,
    set = 0,
    lowered = ui.text(TEXT.rankAwardLowered),
): { gift: number; note: string } {
    const bracket = s_pk_daypos_award.Ins.getItemByPos(rankType, place, set);
    if (!bracket || value >= bracket.min_cost) return { gift: bracket?.gift ?? 0, note: '' };
    const gift = s_pk_daypos_award.Ins.getCostReward(rankType, value, set);
    return { gift, note: gift ? lowered : ui.text(TEXT.rankAwardMissed) };
}

export function showEventRankRow(parts: EventRankRowSkin, { place, name, value = '', gift = 0, note = '' }: EventRankRow): void {
    MainCommon.showRankUITbl(parts, place, 'posImg', 'bg');
    ui.SetText(parts.pos, place > 3 ? ui.text(TEXT.place, place) : '');
    ui.SetText(parts.user_name, name ?? ui.text(TEXT.placeVacant));
    ui.SetText(parts.value, value);
    ui.showInLayout(parts.value, !!value);
    ui.SetText(parts.note, note);
    ui.showInLayout(parts.note, !!note);
    MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), parts, 'item');
}

export class EventRankTbl extends BaseItemRenderer<EventRankRowSkin, EventRankRow> {
    static skin = 'EventRankRowSkin';

    override OnDataChg(): void {
        showEventRankRow(this.parts, this.data);
    }
}
