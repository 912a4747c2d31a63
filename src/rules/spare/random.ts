// Unused: helpers for random numbers and lists.

export const RandomUtils = {
  /** Returns a random integer between `min` and `max` (inclusive). */
  get(min = 0, max = 100) {
    return min + Math.floor(Math.random() * (max - min + 1));
  },

  getByArray<T>(array?: readonly T[]): T | undefined {
    return array?.length ? array[this.get(0, array.length - 1)] : undefined;
  },

  /**
   * Returns a random element. `probability` contains the weight of each element. If `max` is greater than the
   * sum of all weights, the result may be undefined.
   */
  getByProbability<T>(array: readonly T[] | undefined, probability: readonly number[], max = 100) {
    if (!array?.length) return undefined;
    const draw = this.get(0, max);
    let total = 0;
    const at = probability.findIndex(weight => {
      total += weight;
      return draw <= total;
    });
    return array[at];
  },

  /** Returns a shuffled copy. */
  rearrange<T>(array: readonly T[]) {
    const rest = [...array];
    return array.flatMap(() => rest.splice(this.get(0, rest.length - 1), 1));
  },
};

export const ArrayUtils = {
  /** Removes all occurrences of the given items from the list. */
  remove<T>(list: T[], ...items: T[]) {
    for (let i = list.length - 1; i >= 0; i--) {
      if (items.includes(list[i]!)) list.splice(i, 1);
    }
  },
};
