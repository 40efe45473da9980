/** Tells how a weekly battle across servers ended, by its result code. @stub pvp */
export function ShowWeekCSComModuleErr(_code: number): void {}
