/** One of the skin's objects: `$t` its type, `$eleC` the ids of what is in it, `$sId` of what only states add; the rest are properties. */
export type ElementRecord = Record<string, any>;

/** Changes that a state makes: property values, and objects that join. */
export interface StateRecord {
    $ssP?: { target: string; name: string; value?: unknown; $bd?: unknown[]; $bc?: number[] }[];
    /** `position`: 0 first, 1 last, 2 before `relativeTo`. An empty `property` is the skin itself. */
    $saI?: { target: string; property: string; position: number; relativeTo: string }[];
}

/** Pieces `$bd` that give the property `$bp` of the object `$bt` its value; `$bc` says which of them are paths. */
export interface BindingRecord {
    $bt: string;
    $bp: string;
    $bd: unknown[];
    $bc?: number[];
}

/** A skin as data, whichever form it was written in. Members without "$" are its objects by their ids. */
export interface SkinRecord {
    /** Base class. */
    $sC: string;
    /** Markup file that the skin is also found under. */
    $path?: string;
    /** Properties and content of the skin itself. */
    $bs?: ElementRecord;
    /** Ids of the parts. */
    $sP?: string[];
    $s?: Record<string, StateRecord>;
    $b?: BindingRecord[];
    [id: string]: any;
}

/** Skins by their full names. */
export type SkinMap = Record<string, SkinRecord | null>;

/** Short names of the kit's classes in compiled skins. */
export const SHORT_TYPES: Record<string, string> = {
    $eBL: 'BitmapLabel',
    $eB: 'Button',
    $eCB: 'CheckBox',
    $eC: 'Component',
    $eDG: 'DataGroup',
    $eET: 'EditableText',
    $eG: 'Group',
    $eHL: 'HorizontalLayout',
    $eHSB: 'HScrollBar',
    $eHS: 'HSlider',
    $eI: 'Image',
    $eL: 'Label',
    $eLs: 'List',
    $eP: 'Panel',
    $ePB: 'ProgressBar',
    $eRB: 'RadioButton',
    $eRBG: 'RadioButtonGroup',
    $eRa: 'Range',
    $eR: 'Rect',
    $eRAl: 'RowAlign',
    $eS: 'Scroller',
    $eT: 'TabBar',
    $eTI: 'TextInput',
    $eTL: 'TileLayout',
    $eTB: 'ToggleButton',
    $eTS: 'ToggleSwitch',
    $eVL: 'VerticalLayout',
    $eV: 'ViewStack',
    $eVSB: 'VScrollBar',
    $eVS: 'VSlider',
    $eSk: 'Skin',
};
