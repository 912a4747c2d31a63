/** Removes the first occurrence of `item`. Returns false if the list does not contain it. */
export function Remove<T>(list: T[], item: T): boolean {
  const at = list.indexOf(item);
  if (at < 0) return false;
  list.splice(at, 1);
  return true;
}

/** Empties the list in place, so that everything that refers to the list sees the change. */
export function Clear(list: unknown[]): void {
  list.length = 0;
}

export function FindDo<T>(list: readonly T[], findf: (item: T) => boolean, dof: (item: T) => void): void {
  const at = list.findIndex(findf);
  if (at >= 0) dof(list[at]!);
}

export function FindWihtIdDo<T extends { id?: unknown }>(
  list: readonly T[],
  id: T['id'],
  dof: (item: T) => void,
): void {
  FindDo(
    list,
    item => {
      if (item.id === undefined) console.error("item not has 'id' field");
      return item.id !== undefined && item.id === id;
    },
    dof,
  );
}
