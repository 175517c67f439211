namespace Ironvale.Server;

/// <summary>Random numbers that depend only on their keys, so that the simulated world can be worked out for any time in any order.</summary>
internal readonly record struct Chance(ulong State)
{
    /// <summary>From 0 up to, but not including, 1.</summary>
    public double Fraction => (State >> 11) / (double)(1UL << 53);

    public Chance this[long key] => new(Mix(State + (ulong)key * 0x9E3779B97F4A7C15 + 1));
    public Chance this[string key] => this[NameId.Of(key)];

    /// <summary>Both ends are included.</summary>
    public int Between(int least, int most) => least + (int)(Fraction * (most - least + 1));

    public double Between(double least, double most) => double.Lerp(least, most, Fraction);

    public T Pick<T>(IReadOnlyList<T> items) => items[Between(0, items.Count - 1)];

    public IEnumerable<T> Shuffle<T>(IEnumerable<T> items)
    {
        Chance chance = this;
        return items.Index().OrderBy(item => chance[item.Index].State).Select(item => item.Item);
    }

    public Random ToRandom() => new((int)State);

    private static ulong Mix(ulong value)
    {
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
        return value ^ (value >> 31);
    }
}
