import { Ins, Observer, UIMgr } from '#core';
import {
    AsyncDataProxy,
    BaseItemRenderer,
    canShowNoticeData,
    checkTime,
    Config,
    EVT_NEW_SERVERS,
    formatNewGS2Name,
    SDKProxy,
    SerTimeMgr,
    SetSerIcon,
    ui,
    VqConnectServer,
    VQServerIpMgr,
    WND,
    WndBase,
    WndChoiceServer,
    type s_serverIp,
    type ServerNews,
} from '#game';
import type { LoadingChooseServiceSkin, LoadingChooseServicetblSkin1, LoadingChooseServicetblSkin } from '#types';
import { TEXT } from '#texts';

/** Server groups whose bands have no names. */
export const OLD_TBL_GS_GROUPS: readonly number[] = [3805, 3806, 3807, 6501, 6502];
/** Names of the bands, the oldest first. */
export const SERVER_IP_TBL_NAME: readonly string[] = [
    '众神之王',
    '慈悲天后',
    '狡诈之神',
    '恐惧魔王',
    '雷霆战神',
    '死亡女神',
    '鲜血领主',
    '梦境女妖',
];

const BAND = 20;
const HISTORY = -2;

/** Servers whose numbers lie in (`begS`, `begS` + 20]; a negative `begS` has those without a number. */
export interface ServerBand {
    /** Places of the first and the last one in the list of servers. */
    beg: number;
    end: number;
    begS: number;
}

/** Sorts servers, given by rising number, into bands, the newest first. */
export function serverBands(orders: readonly number[]): ServerBand[] {
    const bands: ServerBand[] = [];
    for (let end = orders.length - 1; end >= 0;) {
        const begS = Math.ceil(orders[end]! / BAND) * BAND - BAND;
        const beg = orders.findIndex(order => order > begS);
        bands.push({ beg, end, begS });
        end = beg - 1;
    }
    return bands;
}

/** The list of game servers: those played last, and all by their age. */
export class WndChoiceServerIp extends WndBase<LoadingChooseServiceSkin> {
    static get Ins(): WndChoiceServerIp {
        return Ins(WndChoiceServerIp);
    }
    static wnd = { id: WND.serverList, skin: 'Loading_choose_serviceSkin', need_black: true };

    /** The chosen band; null for the servers played last. */
    private index: ServerBand | null = null;
    /** Null until the account service has answered. */
    private hisServerObj: number[] | null = null;
    private noticeData: ServerNews | null = null;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], WndChoiceServerIpTblL);
        ui.InitList(this.curSkin?.list, [], WndChoiceServerIpTbl);
    }

    override OnInit(): void {
        super.OnInit();
        AsyncDataProxy.Ins.SafeReq<ServerNews, unknown>({
            act: 'get_notify',
            srcInfo: { subChannel: SDKProxy.Ins.QuerySubChannelID(), gs_group: Config.GetGsCode() },
            bGet: true,
            cbFunc: reply => {
                this.noticeData = reply;
                this.updateNoticeData();
            },
        });
        VqConnectServer.Ins.ReqHisSvrData();
        this.initSvrList();
        this.updateNoticeData();
        this.listen(Observer, EVT_NEW_SERVERS, this.onServers);
    }

    /** The list of servers has come, or another one. */
    private onServers(): void {
        this.initSvrList();
        this.OnUpdateUI();
    }

    private initSvrList(): void {
        const bands = serverBands(VQServerIpMgr.Ins.GetServerDataArr().map(server => server.regionOrder)),
            first = VqConnectServer.Ins.IsNewUser() ? bands[0] : undefined;
        this.index = first ?? null;
        ui.SetListData(this.curSkin?.list1, [{ beg: 0, end: 0, begS: HISTORY }, ...bands]);
        ui.SetListSelectIndex(this.curSkin?.list1, first ? 1 : 0);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const servers = VQServerIpMgr.Ins,
            all = servers.GetServerDataArr();
        const shown = this.index
            ? all.slice(this.index.beg, this.index.end + 1).reverse()
            : (this.hisServerObj ?? []).map(id => servers.Get_s_serverip(id));
        ui.SetListData(
            this.curSkin?.list,
            shown.filter(server => !!server),
            this.index,
        );
        ui.ShowCtrl(this.curSkin?.empty, !this.index && !!this.hisServerObj && !this.curSkin?.list.listData.length);
    }

    SetSelIdx(band?: ServerBand | null): void {
        this.index = band && band.begS !== HISTORY ? band : null;
        this.OnUpdateUI();
    }

    /** The account service has told where the account has played. */
    SetHisSvrData(servers: number[]): void {
        this.hisServerObj = servers;
        this.OnUpdateUI();
    }

    /** Announces a server that opens soon. */
    private updateNoticeData(): void {
        const banner = this.curSkin?.serIP1,
            news = this.noticeData,
            shows = canShowNoticeData(news);
        ui.showInLayout(banner, shows);
        if (!shows) return;
        const at = SerTimeMgr.Ins.GetSerDateByTS(news!.new_gs_ts!);
        ui.SetBtnText(banner, formatNewGS2Name(news));
        ui.SetStr(
            banner?.star_time,
            TEXT.serverOpensAt,
            checkTime(at.getMonth() + 1),
            checkTime(at.getDate()),
            checkTime(at.getHours()),
            checkTime(at.getMinutes()),
        );
    }
}

class WndChoiceServerIpTblL extends BaseItemRenderer<LoadingChooseServicetblSkin1, ServerBand> {
    static skin = 'Loading_choose_servicetblSkin1';

    override OnCreateTbl(): void {
        this.AddEvt('button', () => WndChoiceServerIp.Ins.SetSelIdx(this.data));
    }

    override OnDataChg(): void {
        const band = this.data,
            { button } = this.parts,
            isHistory = !band || band.begS === HISTORY;
        const name = isHistory || OLD_TBL_GS_GROUPS.includes(Config.GetGsCode()) ? undefined : SERVER_IP_TBL_NAME[band.begS / BAND];
        ui.SetBtnText(
            button,
            isHistory ? ui.text(TEXT.lastLogin) : band.begS < 0 ? '- - -' : ui.text(TEXT.serverRange, band.begS + 1, band.begS + BAND),
        );
        ui.showInLayout(button.qname, !!name);
        if (name) ui.SetText(button.qname, name);
    }

    override OnSelectedChange(selected: boolean): void {
        ui.SetSelected(this.parts.button, selected);
    }
}

class WndChoiceServerIpTbl extends BaseItemRenderer<LoadingChooseServicetblSkin, s_serverIp> {
    static skin = 'Loading_choose_servicetblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('serIP1', this.onChoose);
    }

    override OnDataChg(): void {
        const server = this.data,
            { serIP1 } = this.parts;
        ui.ShowCtrl(serIP1, !!server);
        if (!server) return;
        ui.SetBtnText(serIP1, `${server.region}${server.name}`);
        SetSerIcon(server, serIP1, true);
    }

    private onChoose(): void {
        if (!WndChoiceServer.Ins.IsConnectRet || !this.data) return;
        VqConnectServer.Ins.SetIpStr(this.data);
        UIMgr.Ins.CloseWindow(WND.serverList);
        WndChoiceServer.Ins.SetText();
    }
}
