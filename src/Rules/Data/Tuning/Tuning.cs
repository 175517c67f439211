namespace Ironvale.Rules;

/// <summary>Values by name: the numbers of a card, an ability or a spell, in stored order.</summary>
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

    /// <summary>Takes over the values of another tuning, which win over those already here.</summary>
    public void Merge(Tuning? other)
    {
        if (other == null)
            return;

        foreach ((string name, TunableValue value) in other)
            this[name] = value;
    }
}
