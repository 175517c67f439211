namespace Ironvale.Bench.Play;

/// <summary>What the scripted player owns, as the game shows it.</summary>
internal static class Purse
{
    public static PlayerWallet Own => PlayerWallet.Get()!;

    public static List<PlayerBuilding> Buildings => PlayerData.GetPlayerBaseData().GetBuildings();

    public static int Headquarters => BraskUtil.GetPlayerHQLevel();

    public static IEnumerable<IRosterItem> Cards => Own.GetCurrentRosterUnits().Concat<IRosterItem>(Own.GetCurrentRosterSpells());

    /// <summary>The cards of a full squad for a battle on land.</summary>
    public static IEnumerable<IRosterItem> Favourites => ChooseSquad(MovementElement.Land, PreBattleManager.MAX_EQUIPPED_UNITS, PreBattleManager.MAX_EQUIPPED_SPELLS);

    public static long Amount(CurrencyType currency) => CurrencyManager.Instance.GetAmountOf(currency);

    /// <summary>The best hero, then the best units that can fight on this ground, then the best spells.</summary>
    public static IEnumerable<IRosterItem> ChooseSquad(MovementElement ground, int units, int spells)
    {
        RosterUnit[] ranked = [.. Own.GetCurrentRosterUnits().OrderByDescending(Rate).ThenBy(static unit => unit.GetData().m_Name, StringComparer.Ordinal)];
        return
        [
            .. ranked.Where(static unit => unit.IsLeader()).Take(1),
            .. ranked.Where(unit => !unit.IsLeader() && BraskUtil.CanPathToElement(unit.GetData().m_DeployElement, ground)).Take(units),
            .. Own.GetCurrentRosterSpells().Where(static spell => spell.GetMaxCharges() > 0)
                .OrderByDescending(static spell => (spell.GetData().m_Role == SpellRole.Attack, spell.GetLevel(), spell.GetCoreID())).Take(spells),
        ];
    }

    /// <summary>Health times damage of the whole squad, for each action point.</summary>
    private static float Rate(RosterUnit unit) =>
        unit.GetData() is var row ? row.m_HP * row.m_DPS * row.m_Instances * row.m_Instances / row.m_CostAP : 0;
}
