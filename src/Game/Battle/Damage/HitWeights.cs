namespace Ironvale.Game;

/// <summary>Chooses the look of a hit by its damage.</summary>
public static class HitWeights
{
    /// <summary>The damage at level 1 from which a hit is medium or heavy. A weapon looks the same at all levels.</summary>
    private const float MEDIUM = 10, HEAVY = 36;

    /// <param name="effects">Indexed by <see cref="HitWeight"/>.</param>
    /// <param name="damage">Of one hit, at the attacker's level.</param>
    public static Template? Choose(Template?[] effects, Unit? attacker, float damage) => effects.ElementAtOrDefault((int)Weigh(attacker, damage));

    /// <summary>Throws what was hit back from whoever did it, and returns whether it staggers.</summary>
    /// <param name="reaches">Metres, indexed by <see cref="HitWeight"/>.</param>
    internal static bool Push(FigureStrike taker, Hit hit, ReadOnlySpan<float> reaches)
    {
        if (hit.deltaHealth + hit.deltaArmor >= 0 || hit.giver is not { } giver || hit.taker is not { } struck)
            return false;
        float reach = reaches[(int)Weigh(giver, -hit.info.deltaHP)];

        // Those under steady fire stagger from what is worse, and don't tremble.
        if (taker.Shift.Length() >= reach / 2)
            return false;
        taker.Push(struck.GetPosition() - giver.GetPosition(), reach);
        return true;
    }

    private static HitWeight Weigh(Unit? attacker, float damage)
    {
        float usual = damage / MathF.Pow((float)CardGrowth.DAMAGE, (attacker?.GetData().m_Level ?? 1) - 1);
        return usual < MEDIUM ? HitWeight.Light : usual < HEAVY ? HitWeight.Medium : HitWeight.Heavy;
    }
}
