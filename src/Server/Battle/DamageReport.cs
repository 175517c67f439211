namespace Ironvale.Server;

/// <summary>The damage that one card dealt in a PvP battle.</summary>
internal sealed record DamageReport(string Unit, int Land, int Sea, int Soldiers)
{
    public int All => Land + Sea + Soldiers;

    /// <summary>
    /// Only deployed cards and what they summon count, and together they can't have dealt more than the defender had to lose.
    /// </summary>
    public static List<DamageReport> Read(DesignTables tables, IEnumerable<UnitDamageDealtInfo> claims, string[] deployed, DamageLimits limits)
    {
        (int land, int sea, int soldiers) = limits;
        List<DamageReport> reports = [];
        foreach (UnitDamageDealtInfo damage in claims.DistinctBy(damage => damage.unitID))
        {
            string unit = damage.unitID;
            bool isSummoned = tables.GetCardDataByName(unit) is SoldierData { m_Hidden: true };
            if (!isSummoned && !deployed.Contains(unit))
                continue;
            reports.Add(new DamageReport(
                unit,
                Take(damage.damageToLandBuildings, ref land),
                Take(damage.damageToSeaBuildings, ref sea),
                Take(damage.damageToSoldiers, ref soldiers)));
        }

        return reports;
    }

    private static int Take(long claimed, ref int left)
    {
        int taken = (int)Math.Clamp(claimed, 0, left);
        left -= taken;
        return taken;
    }
}
