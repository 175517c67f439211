using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>A player's sixteen balances, indexed by <see cref="FactionCurrency"/>. Every change records a reason.</summary>
internal sealed class Wallet
{
    private readonly List<string> m_Journal = [];

    public long[] Amounts { get; init; } = new long[(int)FactionCurrency.NumTypes];

    /// <summary>The changes that have not been taken yet, one line each.</summary>
    [JsonIgnore]
    public IReadOnlyList<string> Journal => m_Journal;

    [JsonIgnore]
    public long this[FactionCurrency slot] => Amounts[(int)slot];

    public string[] TakeJournal()
    {
        string[] changes = [.. m_Journal];
        m_Journal.Clear();
        return changes;
    }

    public void Change(FactionCurrency slot, long by, string reason)
    {
        if (by == 0)
            return;
        if (Amounts[(int)slot] + by < 0)
            throw new InvalidOperationException($"{reason} would take more {slot} than there is");

        Amounts[(int)slot] += by;
        m_Journal.Add($"{slot} {by:+0;-0} = {Amounts[(int)slot]} {reason}");
    }
}
