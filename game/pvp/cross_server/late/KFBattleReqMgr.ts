import { Ins, md5, Observer } from '#core';
import { AsyncDataProxy, ATTR, BuildSettings, Config, EVT_RELOGIN, ownAttr, SerTimeMgr, VqConnectServer, WndConfirm, ui } from '#game';
import { TEXT } from '#texts';

/** Lower ids belong to no player. */
const MIN_PLAYER = 1000;
const MAX_TARGETS = 5;
const DIGEST_LENGTH = 32;
/** The service has nothing to tell. */
const NOTHING = 10;

type Fields = Record<string, string | number>;

/** Every answer has a code; 1 is success. */
export type CrossReply<T = object> = { code: number } & Partial<T>;
/** Gets nothing after a failure. */
export type OnCrossReply<T = any> = (reply: CrossReply<T> | null) => void;

/** Whether an answer tells something; a failure is shown with its code. */
export function isGood<T>(reply: CrossReply<T> | null, failed: number): reply is CrossReply<T> {
    if (reply && reply.code !== 1 && reply.code !== NOTHING) WndConfirm.Ins.openFor(ui.text(failed, reply.code));
    return reply?.code === 1;
}

/** The fields with the digest that proves that they come from the game. */
function signed(fields: Fields): Fields {
    const text = Object.entries({ ...fields, secret: BuildSettings.crossServerSignKey })
        .map(pair => pair.join('='))
        .join('&');
    return { ...fields, sign: md5(text) };
}

/**
 * Asks the data service that knows the players of all servers. Each question answers whether it could be sent: while the
 * service's address is unknown it is dropped, and the address asked for.
 */
export class KFBattleReqMgr {
    static get Ins(): KFBattleReqMgr {
        return Ins(KFBattleReqMgr);
    }

    static atLogin(): void {
        KFBattleReqMgr.Ins.OnSerConnected();
    }

    private DATA_URL = '';
    private isAskingAddress = false;
    private waiting: (() => void)[] = [];
    /** Counts the servers that were left: an answer for one of them is of no use to the next. */
    private serversLeft = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.serversLeft++;
            this.DATA_URL = '';
            this.isAskingAddress = false;
            this.waiting = [];
        });
    }

    GetDataUrl(): string {
        return this.DATA_URL;
    }

    /** A server was entered: it may have another service. */
    OnSerConnected(): void {
        this.DATA_URL = '';
        this.UpdateDataUrl();
    }

    /** For questions that are asked only once: runs as soon as the address is known. */
    whenReady(act: () => void): void {
        if (this.DATA_URL) act();
        else this.waiting.push(act);
    }

    /** Asks for the service's address unless it is known. */
    UpdateDataUrl(): boolean {
        if (this.DATA_URL || this.isAskingAddress) return !!this.DATA_URL;
        this.isAskingAddress = true;
        const { serversLeft } = this;
        AsyncDataProxy.Ins.SafeReq<{ host?: string; host_ssl?: string }, unknown>({
            act: 'get_battle_server',
            srcInfo: { appid: Config.AS_PRODUCT, pkgroup2: VqConnectServer.Ins.GetPKGroup() },
            bGet: true,
            cbFunc: reply => {
                if (serversLeft !== this.serversLeft) return;
                this.isAskingAddress = false;
                if (Config.USE_HTTPS && reply?.host_ssl) this.DATA_URL = `https://${reply.host_ssl}`;
                else if (reply?.host) this.DATA_URL = `http://${reply.host}`;
                else ui.refuse(TEXT.crossServerDataUnavailable);
                if (this.DATA_URL) for (const act of this.waiting.splice(0)) act();
            },
        });
        return false;
    }

    ask<T>(act: string, srcInfo: Fields, onReply: OnCrossReply<T>): boolean {
        if (!this.UpdateDataUrl()) return false;
        const cbFunc = (reply: unknown) => onReply(reply && typeof reply === 'object' ? (reply as CrossReply<T>) : null);
        AsyncDataProxy.Ins.SafeReq({ url: this.DATA_URL, act, srcInfo, bGet: true, cbFunc });
        return true;
    }

    // Players

    /** @param phase a checkpoint of the server war, -1 for none */
    private detailFields(players: readonly number[], phase: number): Fields {
        const targets = Array.from({ length: MAX_TARGETS }, (_, i) => [`idTarget${i + 1}`, players[i] ?? 0]);
        return {
            userid: ownAttr(ATTR.id),
            pkgroup: VqConnectServer.Ins.GetPKGroup(),
            level: ownAttr(ATTR.level),
            phase,
            ...Object.fromEntries(targets),
            sign: '',
        };
    }

    /** Up to five players: name, power and looks. */
    UpdTargetInfos<T>(players: readonly number[], onReply: OnCrossReply<T>, phase = -1): boolean {
        return ownAttr(ATTR.id) >= MIN_PLAYER && this.ask('get_user_detail', this.detailFields(players, phase), onReply);
    }

    /** A player's own formation. */
    reqKFExtraFormationInfo<T>(player: number, onReply: OnCrossReply<T>): boolean {
        return player >= MIN_PLAYER && this.ask('get_user_detail', { ...this.detailFields([player], -1), isformation: 1 }, onReply);
    }

    /** One formation of a troop. @param order from 1 */
    reqKFFormationInfo<T>(player: number, troop: number, order: number, onReply: OnCrossReply<T>): boolean {
        const fields = { userid: player, efbtype: troop, type: order };
        return player >= MIN_PLAYER && this.ask('get_extra_formation', signed(fields), onReply);
    }

    GetMsbPKFormationInfo<T>(fields: Fields, onReply: OnCrossReply<T>): boolean {
        return this.ask('get_msbpk_formation', fields, onReply);
    }

    // Cards

    private askOfGroup<T>(act: string, onReply: OnCrossReply<T>): boolean {
        const gsgroupid = Math.trunc(VqConnectServer.Ins.GetPKGroup2() / 1000);
        return this.ask(act, signed({ gsgroupid, time: SerTimeMgr.Ins.NowRelSec }), onReply);
    }

    private askOfCards<T>(act: string, cards: readonly number[], onReply: OnCrossReply<T>): boolean {
        const ids = Array.from({ length: MAX_TARGETS }, (_, i) => [`id${i + 1}`, cards[i] ?? 0]);
        return cards.some(Boolean) && this.ask(act, signed(Object.fromEntries(ids)), onReply);
    }

    /** The best cards, or all that are ranked; pets and god mercenaries apart. */
    UpdCardPointInfos<T>(onReply: OnCrossReply<T>): boolean {
        return this.askOfGroup('query_pet_score_toptenz', onReply);
    }
    UpdGmCardPointInfos<T>(onReply: OnCrossReply<T>): boolean {
        return this.askOfGroup('query_sj_score_toptenz', onReply);
    }
    UpdAllCardPointInfos<T>(onReply: OnCrossReply<T>): boolean {
        return this.askOfGroup('get_pet_score_toptenz_list', onReply);
    }
    UpdGmAllCardPointInfos<T>(onReply: OnCrossReply<T>): boolean {
        return this.askOfGroup('get_sj_score_toptenz_list', onReply);
    }

    /** Skills and score of up to five cards. */
    UpdCardSkillInfos<T>(cards: readonly number[], onReply: OnCrossReply<T>): boolean {
        return this.askOfCards('get_card_skill_shown', cards, onReply);
    }
    UpdCardPonitInfos<T>(cards: readonly number[], onReply: OnCrossReply<T>): boolean {
        return this.askOfCards('get_card_score_detail', cards, onReply);
    }

    // Guilds

    private askOfGuild<T>(act: string, fields: Fields, onReply: OnCrossReply<T>): boolean {
        return this.ask(act, signed({ pkgroup2: VqConnectServer.Ins.GetPKGroup2(), ...fields, time: SerTimeMgr.Ins.NowRelSec }), onReply);
    }

    reqGuildPKBaseInfo<T>(guildid: number, onReply: OnCrossReply<T>): boolean {
        return this.askOfGuild('get_guild_pk_info', { guildid }, onReply);
    }
    reqGuildPKFortInfo<T>(guildid: number, onReply: OnCrossReply<T>): boolean {
        return this.askOfGuild('get_guild_pk_node_info', { guildid }, onReply);
    }
    /** The fights for one fort. */
    reqGuildPKRecord<T>(guildid: number, nodeid: number, onReply: OnCrossReply<T>): boolean {
        return this.askOfGuild('get_guild_pk_record', { guildid, nodeid }, onReply);
    }
    /** The weekly guild battle. */
    ReqFmlWarInfo<T>(onReply: OnCrossReply<T>): boolean {
        return this.ask('cs_guild_weekend', { pkgroup2: VqConnectServer.Ins.GetPKGroup2() }, onReply);
    }

    /** Any other question whose answer ends in a digest. An answer with a wrong one is dropped. */
    GetCommonUrl<T>(act: string, onReply: (reply: T) => void, fields: Fields = {}): boolean {
        if (!this.UpdateDataUrl()) return false;
        const cbFunc = (reply: unknown) => {
            if (typeof reply !== 'string') return;
            const body = reply.slice(0, -DIGEST_LENGTH);
            if (body && md5(body + BuildSettings.crossServerKey) === reply.slice(-DIGEST_LENGTH)) onReply(JSON.parse(body));
        };
        AsyncDataProxy.Ins.SafeReq({ url: this.DATA_URL, act, srcInfo: fields, bGet: true, cbFunc });
        return true;
    }
}

/** The same for the weekly war. @param groupid 2 or 3 */
export class WeekKFBattleReqMgr {
    static get Ins(): WeekKFBattleReqMgr {
        return Ins(WeekKFBattleReqMgr);
    }

    private ask<T>(act: string, groupid: number, more: Fields, onReply: OnCrossReply<T>): boolean {
        const fields = { userid: ownAttr(ATTR.id), pkgroup2: VqConnectServer.Ins.GetPKGroup2(), groupid, ...more };
        return KFBattleReqMgr.Ins.ask(act, fields, onReply);
    }

    UpdTargetInfos<T>(groupid: number, onReply: OnCrossReply<T>): boolean {
        return this.ask('cs_week_targets', groupid, {}, onReply);
    }
    /** Places count from 0, the last one included. */
    UpdRankInfo<T>(groupid: number, from: number, to: number, onReply: OnCrossReply<T>): boolean {
        return this.ask('cs_week_rank', groupid, { from, to }, onReply);
    }
    UpdHistoryInfos<T>(groupid: number, onReply: OnCrossReply<T>): boolean {
        return this.ask('cs_week_history', groupid, {}, onReply);
    }
}
