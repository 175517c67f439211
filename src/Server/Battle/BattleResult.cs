namespace Ironvale.Server;

/// <summary>A client's battle report, clamped to what is possible.</summary>
internal sealed class BattleResult
{
    private const int BEST = 3;

    public int Stars { get; private init; }
    public string[] Squad { get; private init; } = [];
    public string[] Deployed { get; private init; } = [];
    public string[] Injured { get; private init; } = [];
    public int[] Destroyed { get; private init; } = [];
    public IReadOnlyDictionary<string, int> SpellCharges { get; private init; } = new Dictionary<string, int>();
    public float Metal { get; private init; }
    public float Oil { get; private init; }
    public float Gold { get; private init; }

    public bool IsWon => Stars > 0;

    /// <summary>A PvE battle. Its buildings have no ids here, so none are kept.</summary>
    public static BattleResult Read(DesignTables tables, Request request, PveMapData map)
    {
        HashSet<string> lent = [map.m_CampaignHero];
        foreach (CustomSquadData member in tables.CustomSquads.GetCollection(map.m_CustomSquadCoreID) ?? new())
            lent.Add(member.Unit);
        return Read(tables, request, lent.Contains, _ => false, unstored: []);
    }

    public static BattleResult Read(DesignTables tables, Request request, Opponent opponent) =>
        Read(tables, request, _ => false, opponent.HasBuilding, opponent.Unstored);

    /// <summary>
    /// Three stars need the headquarters. The squad consists of owned or lent cards; only those can be deployed, and only
    /// deployed ones injured.
    /// </summary>
    private static BattleResult Read(
        DesignTables tables, Request request, Func<string, bool> isLent, Func<int, bool> isBuilding, CurrencyType[] unstored)
    {
        Fields result = request.Body;
        int stars = Math.Clamp(result.Int("result"), 0, BEST);
        string[] squad =
        [
            .. ReadNames(result, "squad_units")
                .Where(name => tables.GetCardDataByName(name) != null && (request.Player.Belongings.Cards.ContainsKey(name) || isLent(name))),
        ];
        string[] deployed = [.. ReadNames(result, "deployed_units").Intersect(squad)];
        return new BattleResult
        {
            Stars = stars == BEST && !result.Flag("hqDestroyed") ? BEST - 1 : stars,
            Squad = squad,
            Deployed = deployed,
            Injured = [.. ReadNames(result, "injured_units").Intersect(deployed)],
            Destroyed = result.Has("destroyed_buildings") ? [.. result.Ints("destroyed_buildings").Distinct().Where(isBuilding)] : [],
            SpellCharges = result.Has("spell_units")
                ? result.Objects("spell_units")
                    .DistinctBy(spell => spell.Text("coreid"))
                    .ToDictionary(spell => spell.Text("coreid"), spell => spell.Int("charges"))
                : new Dictionary<string, int>(),
            Metal = ReadFraction(result, CurrencyType.Metal, unstored),
            Oil = ReadFraction(result, CurrencyType.Oil, unstored),
            Gold = ReadFraction(result, CurrencyType.Gold, unstored),
        };
    }

    private static string[] ReadNames(Fields result, string name) => result.Has(name) ? [.. result.Texts(name).Distinct()] : [];

    /// <summary>The loot follows the storage buildings, as on the battle's HUD; only a base without any loses it with its producers.</summary>
    private static float ReadFraction(Fields result, CurrencyType currency, CurrencyType[] unstored)
    {
        string name = unstored.Contains(currency) ? $"{currency}Pct" : $"{currency}Pct_stored";
        return result.Has(name) ? Math.Clamp(result.Float(name), 0, 1) : 0;
    }
}
