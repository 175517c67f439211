namespace Ironvale.Bench.Play;

/// <summary>What the scripted player owns, as the game shows it.</summary>
internal static class Purse
{
    public static PlayerWallet Own => PlayerWallet.Get()!;

    public static List<PlayerBuilding> Buildings => PlayerData.GetPlayerBaseData().GetBuildings();

    public static int Headquarters => BraskUtil.GetPlayerHQLevel();

    public static IEnumerable<IRosterItem> Cards => Own.GetCurrentRosterUnits().Concat<IRosterItem>(Own.GetCurrentRosterSpells());

    /// <summary>The cards of a full squad for a battle on land.</summary>
    public static IEnumerable<IRosterItem> Favourites =>
        ChooseSquad(MovementElement.Land, PreBattleManager.MAX_EQUIPPED_UNITS, PreBattleManager.MAX_EQUIPPED_SPELLS);

    public static long Amount(CurrencyType currency) => CurrencyManager.Instance.GetAmountOf(currency);

    /// <summary>See <see cref="Squad.Choose"/>.</summary>
    public static IEnumerable<IRosterItem> ChooseSquad(MovementElement ground, int units, int spells)
    {
        Dictionary<string, IRosterItem> cards = Cards.ToDictionary(static card => card.GetSquadData().m_Name);
        return Squad.Choose(cards.Values.Select(static card => card.GetSquadData()), ground, units, spells).Select(card => cards[card.m_Name]);
    }
}
