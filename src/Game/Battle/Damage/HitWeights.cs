namespace Ironvale.Game;

/// <summary>Chooses the look of a hit by its damage.</summary>
public static class HitWeights
{
    /// <summary>What a card's damage is multiplied by with each level. A weapon looks the same at all of them.</summary>
    private const float GROWTH = 1.09f;

    /// <summary>The damage at level 1 from which a hit is medium or heavy.</summary>
    private const float MEDIUM = 10, HEAVY = 36;

    /// <param name="effects">Indexed by <see cref="HitWeight"/>.</param>
    /// <param name="damage">Of one hit, at the attacker's level.</param>
    public static Template? Choose(Template?[] effects, Unit? attacker, float damage) => effects.ElementAtOrDefault((int)Weigh(attacker, damage));

    private static HitWeight Weigh(Unit? attacker, float damage)
    {
        float usual = damage / MathF.Pow(GROWTH, (attacker?.GetData().m_Level ?? 1) - 1);
        return usual < MEDIUM ? HitWeight.Light : usual < HEAVY ? HitWeight.Medium : HitWeight.Heavy;
    }
}
