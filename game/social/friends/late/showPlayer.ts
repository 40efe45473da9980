import { MainCommon, PAPER_COLOR, ui } from '#game';
import type { ComBuddyInfo } from '#late';
import type { PlayerHeadSkin } from '#types';
import { TEXT } from '#texts';

/** What a list shows of a player; `stateDesc` tells whether he is there. */
export type ShownPlayer = Pick<
    ComBuddyInfo,
    'uid' | 'uName' | 'u32LookFace' | 'u8Level' | 'u8VipLevel' | 'i64BattlePower' | 'bOnline' | 'stateDesc'
> &
    Partial<Pick<ComBuddyInfo, 'inviteRelation'>>;

/** Another player in a list: face, name, level, power and whether he is there, in a `PlayerHeadSkin`. Let a tap on its `head` open his page. */
export function showPlayer(part: PlayerHeadSkin | null | undefined, player: ShownPlayer | null | undefined): void {
    if (!part || !player) return;
    MainCommon.SetRoleIcon(part.img, player.u32LookFace, player.uid);
    MainCommon.SetVipImg(part.user_vip, player.u8VipLevel);
    ui.showInLayout(part.user_vip, player.u8VipLevel > 0);
    ui.ShowCtrl(part.qy, !!player.inviteRelation);
    ui.SetText(part.user_name, player.uName);
    ui.SetStr(part.user_lev, TEXT.playerLevel, player.u8Level);
    ui.SetStr(part.battle_power, TEXT.memberPower, MainCommon.MoneyFormate(player.i64BattlePower));
    ui.SetText(part.state, player.stateDesc);
    ui.SetTxtColor(part.state, player.bOnline ? PAPER_COLOR.green : PAPER_COLOR.note);
}
