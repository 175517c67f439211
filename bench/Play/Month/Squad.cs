namespace Ironvale.Bench.Play;

/// <summary>Which of their cards the scripted player takes along.</summary>
internal static class Squad
{
    /// <summary>The best hero, then the best units that can fight on this ground, then the best spells.</summary>
    public static SquadData[] Choose(IEnumerable<SquadData> owned, MovementElement ground, int units, int spells)
    {
        SquadData[] cards = [.. owned];
        SoldierData[] ranked = [.. cards.OfType<SoldierData>().OrderByDescending(Rate).ThenBy(static unit => unit.m_Name, StringComparer.Ordinal)];
        return
        [
            .. ranked.Where(static unit => unit.IsLeader()).Take(1),
            .. ranked.Where(unit => !unit.IsLeader() && BraskUtil.CanPathToElement(unit.m_DeployElement, ground)).Take(units),
            .. cards.OfType<SpellData>().Where(static spell => spell.m_Charges > 0)
                .OrderByDescending(static spell => (spell.m_Role == SpellRole.Attack, spell.m_Level, spell.m_CoreID)).Take(spells),
        ];
    }

    /// <summary>Health times damage of the whole squad, for each action point.</summary>
    private static float Rate(SoldierData row) => row.m_HP * row.m_DPS * row.m_Instances * row.m_Instances / row.m_CostAP;
}
