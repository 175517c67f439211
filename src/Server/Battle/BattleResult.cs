namespace Ironvale.Server;

/// <summary>A client's report, which <see cref="Messages.BattleResult"/> is, clamped to what is possible.</summary>
internal sealed class BattleResult
{
    private const int BEST = 3;

    public int Stars { get; private init; }
    public string[] Squad { get; private init; } = [];
    public string[] Deployed { get; private init; } = [];
    public string[] Injured { get; private init; } = [];
    public int[] Destroyed { get; private init; } = [];
    public Dictionary<string, int> SpellCharges { get; private init; } = [];
    public float Metal { get; private init; }
    public float Oil { get; private init; }
    public float Gold { get; private init; }

    public bool IsWon => Stars > 0;

    /// <summary>A PvE battle. Its buildings have no ids here, so none are kept.</summary>
    public static BattleResult Read(DesignTables tables, Player player, Messages.BattleResult report, PveMapData map)
    {
        HashSet<string> lent = [map.m_CampaignHero];
        foreach (CustomSquadData member in tables.CustomSquads.GetCollection(map.m_CustomSquadCoreID) ?? new())
            lent.Add(member.Unit);
        return Read(tables, player, report, lent.Contains, _ => false, unstored: []);
    }

    public static BattleResult Read(DesignTables tables, Player player, Messages.BattleResult report, Opponent opponent) =>
        Read(tables, player, report, _ => false, opponent.HasBuilding, opponent.Unstored);

    /// <summary>
    /// Three stars need the headquarters. The squad consists of owned or lent cards; only those can be deployed, and only
    /// deployed ones injured.
    /// </summary>
    private static BattleResult Read(
        DesignTables tables, Player player, Messages.BattleResult report, Func<string, bool> isLent, Func<int, bool> isBuilding, CurrencyType[] unstored)
    {
        int stars = Math.Clamp(report.result, 0, BEST);
        string[] squad =
        [
            .. report.squad_units.Distinct()
                .Where(name => tables.GetCardDataByName(name) != null && (player.Belongings.Cards.ContainsKey(name) || isLent(name))),
        ];
        string[] deployed = [.. report.deployed_units.Intersect(squad)];
        return new BattleResult
        {
            Stars = stars == BEST && !report.hqDestroyed ? BEST - 1 : stars,
            Squad = squad,
            Deployed = deployed,
            Injured = [.. report.injured_units.Intersect(deployed)],
            Destroyed = [.. report.destroyed_buildings.Distinct().Where(isBuilding)],
            SpellCharges = report.spell_units.DistinctBy(spell => spell.coreid).ToDictionary(spell => spell.coreid, spell => spell.charges),
            Metal = GetFraction(CurrencyType.Metal, report.MetalPct_stored, report.MetalPct),
            Oil = GetFraction(CurrencyType.Oil, report.OilPct_stored, report.OilPct),
            Gold = GetFraction(CurrencyType.Gold, report.GoldPct_stored, report.GoldPct),
        };

        // The loot follows the storage buildings, as on the battle's HUD; only a base without any loses it with its producers.
        float GetFraction(CurrencyType currency, float stores, float producers) =>
            Math.Clamp(unstored.Contains(currency) ? producers : stores, 0, 1);
    }
}
