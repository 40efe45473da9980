import { i32, i64, str, u16, u8, type Field } from '#core';
import { SER_PET_NAME_LENGTH } from '#game';

/** What the server tells of a card, in wire order: its identity, then attributes by their numbers. 13 comes in ten thousandths. */
export const CARD_RECORD: readonly (readonly [field: Field<any>, target: 'ID' | 'TypeID' | 'mainType' | number])[] = [
    [i64, 'ID'],
    [i32, 'TypeID'],
    [u8, 'mainType'],
    [u16, 3],
    [u16, 22],
    [u8, 23],
    [str(SER_PET_NAME_LENGTH), 16],
    [i64, 20],
    [u8, 28],
    [i32, 13],
    [u8, 24],
    [u8, 25],
    [u8, 26],
    [u8, 27],
    [u8, 30],
    [u8, 29],
    [i64, 31],
    [u8, 36],
    [i32, 35],
    [i32, 38],
    [u8, 39],
    [u8, 40],
];
