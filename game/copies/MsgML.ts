import { i32, requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Builds a room of three for a map's boss. */
export const createBuildCoop = ask<[map: number]>(184, i32);
