namespace Ironvale.Bench.Battle;

/// <summary>Tries a stronger or weaker defence without building the content anew, to find the level of a camp's buildings.</summary>
internal static class Trial
{
    private const float HEALTH = 1.07f, DAMAGE = 1.08f;

    /// <summary>Changes all buildings as if they were so many levels higher. Call it once, when the design tables can be read.</summary>
    public static void Upgrade(int levels)
    {
        foreach (BuildingData row in DBManager.Tables.Buildings.GetValues())
        {
            row.m_HP *= MathF.Pow(HEALTH, levels);
            row.m_DPS *= MathF.Pow(DAMAGE, levels);
        }
    }
}
