/** Tells how a weekly battle across servers ended, by its result code. */
export function ShowWeekCSComModuleErr(_code: number): void {}
