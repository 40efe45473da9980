import type { Button, Component, DisplayObject, Group, Image, Label, PartData, ProgressBar } from '#engine';
import type { UIMapRole, VQItemInfo } from '#game';

/** Something that an operation fills. It may lack any of the parts named, but not all of them: then it is the wrong object. */
export type Slot<P> = (Partial<P> & PartData) | null | undefined;

/** Numbers of parts that stand in a row. */
export type Nth = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10;

/** Marks on an item's picture, which not every item has. */
type ItemMark = 'strBg' | 'strBg1' | 'refBg' | 'refBg1' | 'lev_g' | 'star' | 'position' | 'chip';
type ItemText =
    | 'str'
    | 'text_id'
    | 'refLev'
    | 'forgelev'
    | 'title1'
    | 'title2'
    | 'title3'
    | 'eqp_lev'
    | 'addlev'
    | 'display_lev'
    | 'time_limit';

export interface ItemParts extends Record<ItemMark, DisplayObject>, Record<ItemText, Label> {
    /** Frame in the colour of the quality. */
    quality: Image;
    item: Image;
    /** Picture of a card, which fills the frame. */
    item0: Image;
    /** Holds the effect of good items. */
    ani: Group;
    num: Label;
}

/** An item with its name below. */
export interface NamedItemParts {
    goos_icon: Component & Partial<ItemParts>;
    goods_name: Label;
}

type SkillMark =
    | 'lock'
    | 'lock1'
    | 'lock2'
    | 'lock_skill'
    | 'is_selected'
    | 'empty'
    | 'not_open'
    | 'new_flag'
    | 'vz'
    | 'swk'
    | 'skill_flag'
    | 'sui_ji'
    | 'skill_lev_div'
    | 'lev_dot'
    | 'star_chapter'
    | 'flag';

export interface SkillParts extends Record<SkillMark, DisplayObject> {
    icon: Image;
    /** Used in place of `icon` where there is one. */
    iconDisplay: Image;
    /** Frame. */
    lev: Image;
    bg: Image;
    skilllev: Label;
    skillname: Label;
    /** Corner mark. */
    jiao_biao: Image;
    /** Marks of how a skill is learned. */
    lev0: Image;
    lev1: Image;
    /** Mark of the card attribute that the skill comes from. */
    god_skill: Image;
    starlev: Label;
    ani: Group;
    /** Row of stars. */
    starG: Group;
}

export interface CardParts {
    bg: Image;
    icon: Image;
    Name: Label;
    /** Rank. */
    ad: Label;
    lev: Label;
    star: Label;
    starG: Group;
    element_user: Image;
    position: Image;
    ani: Group;
    hp_g: DisplayObject;
    battle: DisplayObject;
    lock: DisplayObject;
    selected: DisplayObject;
    flag: DisplayObject;
    label_g: DisplayObject;
    battle_flag: DisplayObject;
}

/** A head in its round frame. */
export interface AvatarParts {
    eff: Group;
    job_qua: Image;
    /** Shown in an empty seat. */
    null: DisplayObject;
}

/** What shows the looks of cards: one place for each manner of drawing. */
export interface ModelParts {
    g_pet: Group;
    g_tongling: Group;
    pet_body: Group;
    body: UIMapRole;
    base: DisplayObject;
    item_image5: Group;
    item_image6: Group;
    item_image7: Group;
    item_image12: Group;
    item_image13: Group;
}

export interface RankRowParts {
    pos: Label;
    posImg: Image;
    bg: Image;
    pet_name: Label;
    user_name: Label;
    user_lev: Label;
    user_battle_power: Label;
    vip_lev: Image;
    bt_detail: Button;
}

export interface MasterParts {
    master: Button & { rank?: Label };
    g_pro: DisplayObject;
    master_rate: Label;
    pro: ProgressBar;
    ani: Group;
    flag: DisplayObject;
}

/** What operations leave on parts for the touches to come. */
declare module '../../../dep_libs/engine/display/DisplayObject' {
    interface PartData {
        /** An item type, or the item itself. */
        itemType?: number | VQItemInfo;
        /** The card that a cell of item type 1 stands for, and the rank to show it at. */
        itemData?: number;
        previewRank?: number;
        skill_id?: number;
        skillId?: number;
        mainType?: number;
        /** Card attribute that holds the skill. */
        cardattr?: number;
        cardTID?: number;
        altar_id?: number;
        altar_need_map_id?: number;
        pkgId?: number;
    }
}
