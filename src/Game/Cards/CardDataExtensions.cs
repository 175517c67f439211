namespace Ironvale.Game;

/// <summary>Look-ups on a card row that need other rows of the game's current tables.</summary>
public static class CardDataExtensions
{
    public static T? GetNextLevelData<T>(this T card) where T : SquadData => DBManager.Tables.GetNextLevelData(card);

    public static T GetMaxLevelData<T>(this T card) where T : SquadData => DBManager.Tables.GetMaxLevelData(card);

    public static List<UnitContentLevel> GetAllAbilities(this SquadData card) => DBManager.Tables.GetAllAbilities(card);

    /// <summary>The row that a lent member fights with, for this player.</summary>
    public static SoldierData? GetData(this CustomSquadData member) => DBManager.Tables.GetData(member, BraskUtil.GetPlayerHQLevel());

    public static void GetSpells(this SoldierData card, int rank, List<int> spells) => DBManager.Tables.GetSpells(card, rank, spells);

    public static List<UnitContentLevel> GetAllSpells(this SoldierData card) => DBManager.Tables.GetAllSpells(card);

    public static CurrencyType GetProductionType(this BuildingData building) =>
        ResourceProductionDB.Get(building.m_FullName)?.m_ProductionType ?? CurrencyType.None;

    public static CurrencyType GetStorageType(this BuildingData building) =>
        ResourceStorageDB.Get(building.m_FullName)?.m_ResourceType ?? CurrencyType.None;

    /// <summary>Creates a roster entry that is in no roster, to show a card the player doesn't own.</summary>
    public static IRosterItem CreatePreview(this SquadData card, int count = 0)
    {
        IRosterEntry entry = card is SoldierData ? new RosterUnit() : new RosterSpell();
        entry.Init(card.m_ID, count);
        return (IRosterItem)entry;
    }
}
