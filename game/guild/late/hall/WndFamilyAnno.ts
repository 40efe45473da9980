import { Event, TouchEvent } from '#engine';
import { Ins, Observer } from '#core';
import {
    checkInput,
    EVT_ENTER_KEY,
    EVT_GUILD_ANNOUNCEMENT,
    EVT_GUILD_INFO,
    GUILD_ANNOUNCE_LEN,
    ReconnetMgr,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import { MsgGuild } from '#late';
import type { FamilyAnnoSkin } from '#types';
import { TEXT } from '#texts';

/** A Chinese character has two thirds of its bytes as width. */
const WIDTH = (GUILD_ANNOUNCE_LEN / 3) * 2;
/** Longer numbers wouldn't be exact. */
const GROUP_DIGITS = 15;

/** Changes the guild's announcement and the number of its chat group. */
export class WndFamilyAnno extends WndBase<FamilyAnnoSkin> {
    static get Ins(): WndFamilyAnno {
        return Ins(WndFamilyAnno);
    }
    static wnd = { id: WND.guildAnnouncement, skin: 'FamilyAnnoSkin', need_black: true };

    /** What the fields held when the player last published them. */
    private published = '';
    /**
     * How many announcements await their answer. The guild's record doesn't hold the last yet, so the next opening leaves the fields alone.
     */
    private awaited = 0;

    private get fields(): string {
        return `${ui.GetText(this.curSkin?.Announce)}\n${ui.GetText(this.curSkin?.qqqun)}`;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.curSkin!.Announce.prompt = ui.text(TEXT.writeGuildAnnouncement);
        this.AddEvt('Announce', this.showChange, this, Event.CHANGE);
        this.AddEvt('qqqun', this.onGroup, this, Event.CHANGE);
        this.AddEvt('BtnOK', this.onOk);
        this.AddEvt('BtnCancel', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        // On a slow line the player may have written on.
        this.listen(Observer, EVT_GUILD_ANNOUNCEMENT, () => this.fields === this.published && this.SimpleClose());
        this.listen(Observer, EVT_GUILD_INFO, this.showChange);
        this.listen(Observer, EVT_ENTER_KEY, () => {
            const { qqqun, BtnOK } = this.curSkin!;
            if (ui.IsFocused(qqqun)) BtnOK.dispatchEvent(new TouchEvent(TouchEvent.TAP));
        });
        if (!this.awaited) this.fill();
    }

    private fill(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        ui.SetText(this.curSkin?.Announce, guild.announce);
        ui.SetText(this.curSkin?.qqqun, guild.qq ? String(guild.qq) : '');
        this.showChange();
    }

    private showChange(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            isChanged = guild?.announce !== ui.GetText(this.curSkin?.Announce) || guild.qq !== Number(ui.GetText(this.curSkin?.qqqun));
        ui.toggleAbleShow(this.curSkin?.BtnOK, isChanged, TEXT.announcementUnchanged);
    }

    private onGroup(): void {
        const text = ui.GetText(this.curSkin?.qqqun),
            digits = text.replace(/\D/g, '').slice(0, GROUP_DIGITS);
        if (digits !== text) ui.SetText(this.curSkin?.qqqun, digits);
        this.showChange();
    }

    private onOk(): void {
        const typed = () => ui.GetText(this.curSkin?.Announce);
        if (typed()) checkInput(typed, WIDTH, this, isAllowed => isAllowed && this.askToSet(typed()));
        else this.askToSet('');
    }

    /** What is typed stays until it is set, so that it isn't lost by a "no". */
    private askToSet(announcement: string): void {
        const group = Number(ui.GetText(this.curSkin?.qqqun));
        WndConfirm.Ins.openFor(ui.text(TEXT.askPublishAnnouncement), YES_NO, this, () => {
            MsgGuild.CreateSetAnno(announcement, group).send();
            // The new record comes with the answer.
            MsgGuild.CreateQueryMyInfo().send();
            this.published = this.fields;
            this.awaited++;
            ReconnetMgr.Ins.whenAnswered(() => this.awaited--);
        });
    }
}
