namespace Ironvale.Game;

/// <summary>Finds the row of any card: soldier, building or spell.</summary>
public static class CardDB
{
    public static SquadData? Get(int id) => DBManager.Tables.GetCard(id);

    public static T? Get<T>(int id) where T : SquadData => Get(id) as T;

    /// <summary>Returns the card's level-1 row.</summary>
    public static SquadData? GetCardDataByName(string name) => DBManager.Tables.GetCardDataByName(name);

    /// <summary>All soldiers, then all spells.</summary>
    public static IEnumerable<SquadData> GetAllSquadData() => SoldierDB.GetValues().Concat<SquadData>(SpellDB.GetValues());
}
