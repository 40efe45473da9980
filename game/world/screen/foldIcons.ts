import type { Button, DisplayObject, Group, Scroller, ToggleButton } from '#engine';
import { ui } from '#game';

const ROW_HEIGHT = 100;
/** Unfolded, the icons reach down to what stands below them. */
const FOLDED_ROWS = 2,
    MOST_ROWS = 4;

/** Icons over the map or the city: two rows are in sight, the others unfold or scroll. The arrow has a dot while a folded icon has one. */
export function foldIcons(view: Scroller, icons: Group, arrow: ToggleButton & { flag: DisplayObject }, columns: number): void {
    const shown = icons.children.filter(icon => icon.visible) as (Button & { flag?: DisplayObject })[],
        rows = Math.ceil(shown.length / columns),
        height = Math.min(rows, arrow.selected ? MOST_ROWS : FOLDED_ROWS) * ROW_HEIGHT;
    // Folded, the first rows are in sight again.
    if (height < view.height) icons.scrollV = 0;
    view.height = height;
    view.showsThumb = arrow.selected;
    ui.ShowCtrl(arrow, rows > FOLDED_ROWS);
    ui.ShowCtrl(arrow.flag, !arrow.selected && shown.slice(FOLDED_ROWS * columns).some(icon => icon.flag?.visible));
}
