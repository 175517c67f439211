namespace Ironvale.Rules;

/// <summary>The named tuning values of a card, ability or spell, in stored order.</summary>
public sealed class Tuning : Dictionary<string, TunableValue>
{
    public Tuning()
    {
    }

    internal Tuning(TuningData row) : base(row.Columns.Length)
    {
        for (int i = 0; i < row.Columns.Length; i++)
            this[row.Columns[i]] = TunableValue.Parse(row.Cells[i]);
    }

    /// <summary>Adds the values of another tuning, overwriting existing ones.</summary>
    public void Merge(Tuning? other)
    {
        if (other == null)
            return;

        foreach ((string name, TunableValue value) in other)
            this[name] = value;
    }
}
