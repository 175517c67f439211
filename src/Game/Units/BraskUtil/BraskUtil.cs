namespace Ironvale.Game;

/// <summary>Helpers that a whole feature shares; each feature has its own part.</summary>
public static partial class BraskUtil
{
    /// <summary><see cref="CardData.INVALID_ID"/> when there is no such card.</summary>
    public static int IDToCore(int id) => DBManager.Tables.IDToCore(id);

    public static int FullNameToCoreID(string fullName) => IDToCore(NameId.Of(fullName));
}
