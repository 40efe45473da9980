import type { DisplayObject, Group, Image, Label, ProgressBar } from '#engine';
import { NumToCh, ui } from '#game';
import type { s_vie_battle_item } from '#late';
import { TEXT } from '#texts';
import { PowerFormate } from './numbers';
import type { Slot } from './parts';
import { SetRoleTopEff } from './players';

interface AltarParts extends Record<'g_zl' | 'g_u', DisplayObject> {
    area_name: Label;
    img_jt: Image;
    s_name: Label;
    reborn_lev0: Label;
    lev0: Label;
    equip_power0: Label;
    hp_prg1: ProgressBar;
    eff0: Group;
}

/** An altar with the player who holds it. */
export function SetSSJSAltar(
    slot: Slot<AltarParts>,
    altar: s_vie_battle_item | null | undefined,
    holder?: {
        idUser: number;
        szName: string;
        u16UserLev: number;
        i64BattlePower: number;
        u8HpPercent: number;
        u32Lookface: number;
    } | null,
): void {
    if (!slot || !altar) return;
    slot.altar_id = altar.id;
    slot.altar_need_map_id = altar.need_map_id;
    ui.SetTextByQua(slot.area_name, altar.map_name, altar.quality);
    ui.SetImg(slot.img_jt, altar.jt_url);
    const isHeld = !!holder?.idUser;
    ui.ShowCtrl(slot.g_zl, !isHeld);
    ui.ShowCtrl(slot.g_u, isHeld);
    if (!holder || !isHeld) return;
    ui.SetText(slot.s_name, holder.szName);
    ui.SetText(slot.reborn_lev0, '');
    ui.SetText(slot.lev0, holder.u16UserLev);
    ui.SetText(slot.equip_power0, PowerFormate(holder.i64BattlePower));
    ui.SetPrgCustomText(slot.hp_prg1, holder.u8HpPercent, 100, ui.text(TEXT.percent, holder.u8HpPercent));
    SetRoleTopEff(slot.eff0, holder.u32Lookface, holder.idUser);
    ui.SetTextByQua(slot.area_name, holder.szName, 6);
}

/** A door of the guilds' battle: 1 against the game, 2 against each other. */
export function GetFmlBattleTitle(kind: number, door: number): string {
    return ui.text(kind === 1 ? TEXT.pveDoor : TEXT.pvpDoor, NumToCh(door));
}

export const GetFmlBattleMapName = GetFmlBattleTitle;
