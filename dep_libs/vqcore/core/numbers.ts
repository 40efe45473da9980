import { Config, VQScreenAdapter } from '#core';

export const CONSTANT = { D2R_PARAM: Math.PI / 180 };

export const min = Math.min;
export const max = Math.max;
export const abs = Math.abs;

export function Degree2Radian(degrees: number): number {
    return degrees * CONSTANT.D2R_PARAM;
}

export function Radian2Degree(radians: number): number {
    return radians / CONSTANT.D2R_PARAM;
}

/** Direction of a vector in degrees: 0 points up, 90 to the right. */
export function DegreeWithY(dx: number, dy: number): number {
    return Radian2Degree(Math.atan2(dy, dx)) + 90;
}

export function GetDistance(x1: number, y1: number, x2: number, y2: number): number {
    return Math.sqrt(GetDistance2(x1, y1, x2, y2));
}

/** Squared distance, for comparisons. */
export function GetDistance2(x1: number, y1: number, x2: number, y2: number): number {
    return (x2 - x1) * (x2 - x1) + (y2 - y1) * (y2 - y1);
}

export function GetPointDistance(a: { x: number; y: number }, b: { x: number; y: number }): number {
    return GetDistance(a.x, a.y, b.x, b.y);
}

/** True inside the rectangle; its edges are outside. */
export function IsPtInRect(x: number, y: number, left: number, top: number, right: number, bottom: number): boolean {
    return x > left && x < right && y > top && y < bottom;
}

/** Quadratic Bézier curve through p0 and p2. */
export function bezierat2(p0: number, p1: number, p2: number, t: number): number {
    const u = 1 - t;
    return u * u * p0 + 2 * t * u * p1 + t * t * p2;
}

/** Cubic Bézier curve through p0 and p3. */
export function bezierat3(p0: number, p1: number, p2: number, p3: number, t: number): number {
    const u = 1 - t;
    return u * u * u * p0 + 3 * t * u * u * p1 + 3 * t * t * u * p2 + t * t * t * p3;
}

/** A random whole number from 0 to n - 1. */
export function RandGet(n: number): number {
    return (n * Math.random()) | 0;
}

/** Draws with a chance given in ten-thousandths. */
export function RateHitTest(rate: number): boolean {
    return RandGet(10000) < rate;
}

/** How far a value has come, in whole steps of a scale; at most the whole scale. */
export function numPrecentage(value: number, total: number, scale: number): number {
    return Math.min(scale, Math.floor((value / total) * scale));
}

export function getScreenWidth(): number {
    return VQScreenAdapter.Ins.sizeObj?.stageWidth || Config.GAME_W;
}

export function getScreenHeight(): number {
    return VQScreenAdapter.Ins.sizeObj?.stageHeight || Config.GAME_H;
}
