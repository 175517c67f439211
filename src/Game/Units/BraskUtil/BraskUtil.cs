namespace Ironvale.Game;

/// <summary>Small helpers of all kinds. Those of a feature are in a file of its folder.</summary>
public static partial class BraskUtil
{
    /// <summary><see cref="CardData.INVALID_ID"/> when there is no such card.</summary>
    public static int IDToCore(int id) => DBManager.Tables.IDToCore(id);

    public static int FullNameToCoreID(string fullName) => IDToCore(NameId.Of(fullName));
}
