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

    /// <summary>
    /// Three stars require destroying the headquarters; only cards in the squad can be deployed, and only deployed ones can be soaked.
    /// Card names are stored in both players' reports, so they must exist.
    /// </summary>
    public static BattleResult Read(DesignTables tables, Fields result)
    {
        int stars = Math.Clamp(result.Int("result"), 0, BEST);
        string[] squad = [.. ReadNames(result, "squad_units").Where(name => tables.GetCardDataByName(name) != null)];
        string[] deployed = [.. ReadNames(result, "deployed_units").Intersect(squad)];
        return new BattleResult
        {
            Stars = stars == BEST && !result.Flag("hqDestroyed") ? BEST - 1 : stars,
            Squad = squad,
            Deployed = deployed,
            Injured = [.. ReadNames(result, "injured_units").Intersect(deployed)],
            Destroyed = result.Has("destroyed_buildings") ? [.. result.Ints("destroyed_buildings").Distinct()] : [],
            SpellCharges = result.Has("spell_units")
                ? result.Objects("spell_units")
                    .DistinctBy(spell => spell.Text("coreid"))
                    .ToDictionary(spell => spell.Text("coreid"), spell => spell.Int("charges"))
                : new Dictionary<string, int>(),
            Metal = ReadFraction(result, "MetalPct"),
            Oil = ReadFraction(result, "OilPct"),
            Gold = ReadFraction(result, "GoldPct"),
        };
    }

    private static string[] ReadNames(Fields result, string name) => result.Has(name) ? [.. result.Texts(name).Distinct()] : [];

    /// <summary>Uses the storage buildings or, if there are none, the producers.</summary>
    private static float ReadFraction(Fields result, string name)
    {
        float stored = result.Has(name + "_stored") ? result.Float(name + "_stored") : 0;
        return Math.Clamp(stored > 0 || !result.Has(name) ? stored : result.Float(name), 0, 1);
    }
}
