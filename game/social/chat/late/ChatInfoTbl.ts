import { Event, TouchEvent, type TextRun } from '#engine';
import {
    ATTR,
    BaseItemRenderer,
    CHANNEL,
    CHAT_LINE,
    GetColorCfg,
    GetSex,
    MainCommon,
    ownAttr,
    STAFF_MARK,
    ui,
    VQServerIpMgr,
    WND,
    type ChatItem,
} from '#game';
import { followChatLink, s_guild_job, showChatLine, WndUserOther } from '#late';
import type { BattleInformationTbl2 } from '#types';
import { TEXT } from '#texts';

/** Entries of the colour table. */
const COLOR = { none: 1, system: 2, staff: 3, own: 4, man: 5, woman: 6, text: 7 };
/** Free space between the name and the words. */
const NAME_GAP = 6;

const LABELS: Record<number, string> = {
    [CHANNEL.all]: 'channel_system_png',
    [CHANNEL.experienceTeam]: 'channel_team_png',
    [CHANNEL.guild]: 'channel_guild_png',
    [CHANNEL.couple]: 'channel_bond_png',
    [CHANNEL.crossServer]: 'channel_cross_png',
};
/** Channels on which the system's lines have the channel's label. */
const OWN_SYSTEM: readonly number[] = [CHANNEL.experienceTeam, CHANNEL.guild];

export const isGM = (line: Pick<ChatItem, 'userName'>): boolean => line.userName.includes(STAFF_MARK);
export const isMe = (player: number): boolean => player === ownAttr(ATTR.id);
/** The line shows neither name nor face. */
export const isNameless = (line: ChatItem): boolean => isGM(line) || line.sysType === CHAT_LINE.staff || line.sysType === CHAT_LINE.system;

/** @param sex of another player, 0 for the player himself @param style 1 the bar, 2 the window */
export const chatNameColor = (sex: number, style: number): number =>
    GetColorCfg(sex === 1 ? COLOR.man : sex ? COLOR.woman : COLOR.own, style);

/** @param style 1 the bar, 2 the window */
export function GetNameColor(line: ChatItem | null, style: number): number {
    const who = () => {
        if (!line) return COLOR.none;
        if (isGM(line)) return COLOR.staff;
        if (isMe(line.uid)) return COLOR.own;
        if (line.sysType === CHAT_LINE.staff || line.sysType === CHAT_LINE.system) return COLOR.system;
        return GetSex(line.lookId) === 1 ? COLOR.man : COLOR.woman;
    };
    return GetColorCfg(who(), style);
}

export const chatTextColor = (style: number): number => GetColorCfg(COLOR.text, style);

/** The region of another server, before the sender's name. */
export function serverPrefix({ gsId }: ChatItem): string {
    const server = gsId ? VQServerIpMgr.Ins.Get_s_serverip(gsId) : undefined;
    return server ? ui.text(TEXT.chatServerName, server.region_P) : '';
}

/** Opens what others see of a player. */
export function openPlayer(player: number, name = ''): void {
    if (!ui.isBuilt(WND.otherPlayer)) return ui.tellNotOpen();
    WndUserOther.Ins.OpnByUid(player, name);
}

/** Base of the rows of all chat lists: links in the words (`text_g`) and taps on the sender's name. */
export abstract class ChatInfoTblBase<S, D> extends BaseItemRenderer<S, D> {
    /** The player whose name may be tapped. */
    protected abstract sender(): { uid: number; name: string } | null;

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        if (name === 'text_g') part.addEventListener(Event.LINK, this.onLinkCase, this);
        if (name === 'name_g' || name === 'user_name') part.addEventListener(TouchEvent.TAP, this.OnNameLink, this);
    }

    onLinkCase(e: Event): void {
        followChatLink(String(e.data));
    }

    /** A tap on the list itself leads elsewhere. */
    OnNameLink(e?: Event): void {
        const sender = this.data && this.sender();
        if (!sender) return;
        e?.stopPropagation();
        openPlayer(sender.uid, sender.name);
    }
}

/** The sender of a line, if he is another player of this server and not of the staff. */
export const publicSender = (line: ChatItem): { uid: number; name: string } | null =>
    !line.uid || line.gsId || line.sysType || isMe(line.uid) || isGM(line) ? null : { uid: line.uid, name: line.userName };

/** A line in the chat bar: label, name and words run on in one text. */
export class ChatInfoTbl extends ChatInfoTblBase<BattleInformationTbl2, ChatItem> {
    static skin = 'Battle_information_tbl2';

    protected override sender() {
        return publicSender(this.data);
    }

    /** Picture of the line's channel. */
    private get label(): string {
        const { sysType, orgPage } = this.data;
        if (sysType === CHAT_LINE.staff || (sysType === CHAT_LINE.system && !OWN_SYSTEM.includes(orgPage))) return LABELS[CHANNEL.all]!;
        return LABELS[orgPage] ?? 'channel_world_png';
    }

    override OnDataChg(): void {
        const { data, parts } = this,
            { vip, lookId } = data,
            sex = GetSex(lookId),
            nameless = isNameless(data);
        ui.SetImg(parts.chat, this.label);
        ui.ShowCtrl(parts.sysBG, nameless);
        ui.SetTxtColor(parts.name_g, GetNameColor(data, 1));
        ui.SetTxtColor(parts.text_g, chatTextColor(1));
        ui.SetRichText(parts.name_g, nameless ? [] : this.nameRuns());
        ui.showInLayout(parts.name_g, !nameless);
        MainCommon.SetVipImg(parts.vip, vip);
        ui.showInLayout(parts.vip, !!vip && !nameless);
        ui.showInLayout(parts.sex, !!lookId && !nameless);
        ui.SetImg(parts.sex, sex === 1 ? 'q8_bg036_1_png' : 'q8_bg036_png');
        parts.headG.validateNow();
        parts.text_g.firstLineIndent = parts.headG.width + NAME_GAP;
        showChatLine(parts.text_g, data, 1);
    }

    private nameRuns(): TextRun[] {
        const { data } = this,
            server = serverPrefix(data),
            job = data.job === -1 ? '' : `(${s_guild_job.Ins.GetJobName(data.job)})`;
        return [{ text: server }, { text: data.userName, style: { underline: !!this.sender() } }, { text: `${job}：` }].filter(
            run => run.text,
        );
    }
}
