import { TileLayout, VerticalLayout, type Group, type Image, type Label, type Maker, type Panel } from '#engine';
import { BaseItemRenderer, timeLeftText, ui, type BaseList, type CurrencyBar } from '#game';
import { WndDailyAchieveGiftBase } from '#late';
import type { EventPageSkin, EventTabTblSkin } from '#types';
import { TEXT } from '#texts';

const BARS = 3,
    GAP = 8;
/** Room for the text beside what the head shows. */
const TEXT_WIDTH = 360;

/** A window of its own has these parts in its part `page`, a hosted page in the skin itself. */
type Parts = Partial<EventPageSkin> & { head?: Image; act?: Label; tabs_g?: Group; tabs?: BaseList; award_list?: BaseList };

/** A tab above the list of a page. */
export interface EventTab {
    id: number;
    label: string;
    isLit?: boolean;
}

/**
 * The page of an event: a head with title, text and countdown, up to three currencies, tabs, and a list. What fills the list decides
 * `WndActivityPage`, `WndGoodsPage` or the page itself. Its skin is `EventPageSkin` inside a hub, else `EventWindowSkin`.
 */
export abstract class WndEventPage<S = EventPageSkin> extends WndDailyAchieveGiftBase<S> {
    /** One of the heads `event_..._png`. */
    protected get head(): string {
        return 'event_festival_png';
    }
    protected abstract get title(): string;
    /** A line or two below the title, with markup. */
    protected get text(): string {
        return '';
    }
    /** Item types whose amounts it shows. */
    protected get currencies(): readonly number[] {
        return [];
    }
    protected get tabs(): readonly EventTab[] {
        return [];
    }
    /** The tab that is chosen. */
    curTab = 0;

    /** Seconds until it ends; none for what doesn't end. */
    protected abstract leftTime(): number | undefined;

    protected get page(): Parts {
        const skin = this.curSkin as (Parts & { page?: Parts }) | null;
        return skin?.page ?? skin ?? {};
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.listed = null;
        ui.InitList(this.page.tabs, [], EventTabTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.every(500, this.onTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { page, currencies, tabs } = this,
            frame = (this.curSkin as { frame?: Panel } | null)?.frame;
        ui.SetImg(page.head, this.head);
        ui.SetText(page.act, this.title);
        // The frame of a window of its own says the title; without a text the head says it too.
        if (frame) frame.title = this.title;
        ui.showInLayout(page.act, !frame || !this.text);
        showWrapped(page.type_desc, this.text);
        ui.ShowCtrl(page.bars, currencies.length > 0);
        for (let i = 0; i < BARS; i++) {
            const bar = page[`bar${i + 1}` as 'bar1'] as CurrencyBar | undefined;
            ui.showInLayout(bar, !!currencies[i]);
            if (currencies[i]) bar?.show(currencies[i]);
        }
        if (!tabs.some(tab => tab.id === this.curTab)) this.curTab = tabs[0]?.id ?? 0;
        ui.showInLayout(page.tabs_g, tabs.length > 0);
        this.showTabs();
        this.showList();
        this.onTime();
    }

    protected showTabs(): void {
        ui.SetListData(
            this.page.tabs,
            this.tabs.map(tab => ({ ...tab, isOn: tab.id === this.curTab, choose: () => this.onTab(tab.id) })),
        );
    }

    protected onTab(tab: number): void {
        this.curTab = tab;
        this.OnUpdateUI();
    }

    protected abstract showList(): void;

    private listed: unknown = null;

    /**
     * Fills the list, which keeps its place; rows of another class begin it anew. A class may state how many `columns` it has.
     * @param first the row at which the opened page begins
     */
    protected fill<D>(data: D[], rowClass: Maker<BaseItemRenderer<any, D>> & { columns?: number }, first = 0): void {
        const list = this.page.award_list,
            { columns = 1 } = rowClass,
            // One window shows several activities.
            shown = `${this.title} ${this.curTab}`;
        this.showNone(this.page.empty, !data.length, shown);
        if (rowClass !== this.listed) {
            this.listed = rowClass;
            const layout =
                columns > 1
                    ? Object.assign(new TileLayout(), { requestedColumnCount: columns, horizontalGap: GAP, verticalGap: GAP })
                    : Object.assign(new VerticalLayout(), { gap: GAP, horizontalAlign: 'justify' });
            ui.InitList(list, [], rowClass, layout);
        }
        ui.SetListData(list, data, shown, first);
    }

    protected onTime(): void {
        const left = this.leftTime(),
            isRunning = !!left && left > 0;
        ui.showInLayout(this.page.time_g, left !== undefined && left < Infinity);
        ui.showInLayout(this.page.time_caption, isRunning);
        ui.SetText(this.page.time_left, isRunning ? timeLeftText(left) : ui.text(TEXT.eventOver));
    }
}

/** Breaks what is too long after its middle comma, else into lines of about the same length. */
function showWrapped(label: Label | undefined, text: string): void {
    if (!label) return;
    label.maxWidth = NaN;
    const widthOf = (shown: string): number => {
        ui.SetTextFlow(label, shown);
        return label.textWidth;
    };
    const wrapped = text.split('\n').map(line => {
        if (widthOf(line) <= TEXT_WIDTH - label.size) return line;
        const broken = [...line.matchAll(/，/g)].map(({ index }) => `${line.slice(0, index + 1)}\n${line.slice(index + 1)}`);
        return broken.sort((a, b) => widthOf(a) - widthOf(b))[0] ?? line;
    });
    const width = widthOf(wrapped.join('\n')),
        lines = Math.ceil(width / TEXT_WIDTH);
    // No line holds a single character, also where a mark may not begin it.
    if (lines > 1) label.maxWidth = width / lines + 2 * label.size;
}

export class EventTabTbl extends BaseItemRenderer<EventTabTblSkin, EventTab & { isOn: boolean; choose: () => void }> {
    static skin = 'EventTabTblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => this.data.choose());
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        parts.tab.label = data.label;
        parts.tab.selected = data.isOn;
        ui.ShowCtrl(parts.flag, !!data.isLit);
    }
}
