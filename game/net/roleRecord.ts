import { i32, i64, i8, str, u16, u32, u8, type Field } from '#core';
import { _MAX_NAMESIZE } from '#game';

const name = str(_MAX_NAMESIZE);

/** Arena numbers travel within the role record and belong to the arena's store. */
export type ArenaSetter = 'SetHisTopRank' | 'SetResetTiems' | 'SetFightTimes' | 'SetLastFightTime' | 'SetLastCountRevertTime';

const ROLE = 100000000;

/** What the server tells of the player's role at login, in wire order: attribute ids, or where an arena number goes. */
export const ROLE_RECORD: readonly (readonly [field: Field<any>, target: number | ArenaSetter])[] = [
    [i64, 200000002], [name, 200000003], [i32, 200000004],
    [i64, 101], [i64, 100], [i64, ROLE + 1], [i64, 3], [u32, ROLE + 4], [u32, ROLE + 5], [i32, ROLE + 6], [u32, ROLE + 7],
    [u32, ROLE + 11], [u32, ROLE + 12], [u8, ROLE + 136], [u8, ROLE + 137], [u8, ROLE + 138], [u8, ROLE + 19], [u8, ROLE + 127],
    [i32, 'SetHisTopRank'], [u8, 'SetResetTiems'], [u8, 'SetFightTimes'], [i32, 'SetLastFightTime'], [i32, 'SetLastCountRevertTime'],
    [u32, ROLE + 139], [i32, 102], [u32, ROLE + 41], [u8, ROLE + 42], [i32, ROLE + 43], [u32, ROLE + 80], [u8, ROLE + 81],
    [i64, ROLE + 45], [i32, ROLE + 144], [u8, ROLE + 46], [u8, ROLE + 47], [u8, ROLE + 48], [i32, ROLE + 49], [i32, ROLE + 104],
    [i64, ROLE + 60], [u32, 107], [u32, ROLE + 51], [u32, ROLE + 52], [u8, ROLE + 50], [u8, ROLE + 13], [i64, ROLE + 82], [u8, ROLE + 83],
    [i64, ROLE + 86], [u8, ROLE + 87], [i64, ROLE + 88], [u8, ROLE + 89], [u8, ROLE + 53], [u32, ROLE + 141], [u8, ROLE + 142],
    [u8, ROLE + 145], [i64, ROLE + 146], [u32, ROLE + 147], [u32, ROLE + 148], [u32, ROLE + 149], [u8, ROLE + 92], [u32, ROLE + 93],
    [u32, ROLE + 94], [u32, ROLE + 95], [u32, ROLE + 96], [u8, ROLE + 84], [i64, ROLE + 85], [u8, ROLE + 97], [u8, ROLE + 98], [u8, ROLE + 99],
    [u32, ROLE + 100], [u16, ROLE + 150], [u8, ROLE + 54], [u8, ROLE + 152], [u8, ROLE + 153], [i8, ROLE + 154], [u8, ROLE + 155],
    [i32, ROLE + 156], [i32, ROLE + 157], [i32, ROLE + 158], [u8, ROLE + 159], [u32, ROLE + 160], [u32, ROLE + 161], [i64, ROLE + 162],
    [u8, ROLE + 163], [u8, ROLE + 164], [u8, ROLE + 165], [i64, ROLE + 166], [u32, ROLE + 167], [u32, ROLE + 168], [u32, ROLE + 169],
    [u8, ROLE + 170], [u8, ROLE + 171], [u8, ROLE + 172], [u8, ROLE + 173], [i64, ROLE + 174], [u8, ROLE + 177], [u8, ROLE + 178],
    [u16, ROLE + 179], [u16, ROLE + 182], [u16, ROLE + 183], [i64, ROLE + 180], [u32, ROLE + 181], [u32, ROLE + 184], [u16, ROLE + 151],
    [i64, ROLE + 185], [u8, ROLE + 186], [i64, ROLE + 187], [u8, ROLE + 188], [u8, ROLE + 189], [i64, ROLE + 190], [i64, ROLE + 191],
    [u32, ROLE + 175], [u32, ROLE + 192], [u8, ROLE + 176], [i64, ROLE + 193], [u8, ROLE + 194], [i64, ROLE + 196], [u8, ROLE + 195],
    [u16, ROLE + 206], [i64, ROLE + 197], [i64, ROLE + 198], [i64, ROLE + 199], [i64, ROLE + 200], [i64, ROLE + 201], [u8, ROLE + 207],
    [i64, ROLE + 202], [i64, ROLE + 203], [u8, 214], [i64, ROLE + 204], [name, ROLE + 44], [u16, ROLE + 205], [i64, ROLE + 18],
];

/** Attribute pushes name an attribute by one byte: the last digits of its id, or one of these. */
const OTHER_CODES: Record<number, number> = { 220: 100, 221: 101, 222: 102, 223: 3, 224: 107, 225: 214, 226: 200000004, 227: ROLE + 136 };
/** Codes that are no attribute: arena numbers and the guild contribution. */
const TAKEN_CODES = [111, 112, 113, 114, 115, 136];

/** Attribute and data set behind each code of an attribute push. */
export const RoleAttrMap: Record<number, { eType: number; eCate: number }> = {};
for (let code = 1; code <= 210; code++) if (!TAKEN_CODES.includes(code)) RoleAttrMap[code] = { eType: ROLE + code, eCate: 1 };
for (const [code, eType] of Object.entries(OTHER_CODES)) RoleAttrMap[Number(code)] = { eType, eCate: eType === 200000004 ? 0 : 1 };
