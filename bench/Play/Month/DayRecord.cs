using System.Globalization;
using System.Text.RegularExpressions;

namespace Ironvale.Bench.Play;

/// <summary>What happened on one day of the month, and what the player had at its end.</summary>
internal sealed partial class DayRecord
{
    public required int Day { get; init; }

    public List<BattleRecord> Battles { get; init; } = [];

    /// <summary>What kept the player from building or fighting, once for each occasion.</summary>
    public List<string> Idle { get; init; } = [];

    public bool LostCamp { get; set; }

    /// <summary>The Diamonds that may still be spent on time today; the design leaves the rest of the income to the store.</summary>
    public int Allowance { get; set; } = 30;

    public Dictionary<CurrencyType, long> Income { get; init; } = [];

    public Dictionary<CurrencyType, long> Spent { get; init; } = [];

    public Dictionary<CurrencyType, long> Left { get; set; } = [];

    /// <summary>What is left beyond the price of the next headquarters.</summary>
    public Dictionary<CurrencyType, long> Spare { get; set; } = [];

    /// <summary>What is missing for the cheapest thing that waits for this currency, while the player can afford none.</summary>
    public Dictionary<CurrencyType, long> Missing { get; set; } = [];

    public int Headquarters { get; set; }
    public double ShareBuilt { get; set; }
    public int Level { get; set; }
    public double SquadLevel { get; set; }
    public double CardLevel { get; set; }
    public int Camps { get; set; }
    public int Trophies { get; set; }
    public int Tier { get; set; }

    /// <summary>See <see cref="Standing.ListTreasures"/>.</summary>
    public string[] Treasures { get; set; } = [];

    /// <summary>The battles against players.</summary>
    public IEnumerable<BattleRecord> Duels => Battles.Where(static battle => battle.IsDuel);

    /// <summary>Call it at the end of each visit.</summary>
    /// <param name="player">The player now.</param>
    /// <param name="journal">The wallet's changes since the last visit. What raiders take counts as spent.</param>
    /// <param name="data">For the prizes of events.</param>
    public void Note(Standing player, IEnumerable<string> journal, Transaction data)
    {
        foreach (Match change in journal.Select(static line => Change().Match(line)).Where(static change => change.Success))
            Note(player.Player.Faction, change);
        CurrencyType[] currencies = [.. Enumerable.Range(0, (int)CurrencyType.EventCurrency04).Select(static currency => (CurrencyType)currency)];
        Left = currencies.ToDictionary(static currency => currency, currency => player[currency]);
        Spare = currencies.ToDictionary(static currency => currency, player.GetSpare);
        Missing = currencies.Select(currency => (currency, Lack: player.GetLack(currency))).Where(static entry => entry.Lack > 0)
            .ToDictionary(static entry => entry.currency, static entry => entry.Lack);
        Headquarters = player.Headquarters;
        ShareBuilt = player.ShareBuilt;
        Level = player.Player.Level;
        SquadLevel = player.Favourites.Average(static card => card.m_Level);
        CardLevel = player.Cards.Average(static card => card.m_Level);
        Camps = player.Camps.Count(camp => player.Player.Owns(camp.m_CompleteID));
        Trophies = player.Player.Played.Trophies;
        Tier = player.Player.Played.Tier;
        Treasures = [.. player.ListTreasures(data)];
    }

    private void Note(Faction side, Match change)
    {
        var slot = Enum.Parse<FactionCurrency>(change.Groups["slot"].Value);
        long by = long.Parse(change.Groups["by"].Value, CultureInfo.InvariantCulture);
        CurrencyType currency = Currencies.ConvertCurrency(slot);
        if (Currencies.ConvertCurrency(currency, side) != slot)
            return;
        Dictionary<CurrencyType, long> sums = by > 0 ? Income : Spent;
        sums[currency] = sums.GetValueOrDefault(currency) + Math.Abs(by);
    }

    [GeneratedRegex(@"(?<slot>\w+) (?<by>[+-]\d+) = ")]
    private static partial Regex Change();
}
