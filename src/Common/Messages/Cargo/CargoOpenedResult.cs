/*
 * Presents an opened crate by reading through its DropTableResult: the computed members hold no
 * data of their own and are null when dropTableResult is null.
 */
namespace Ironvale.Messages;

public class CargoOpenedResult : BaseServerResponse
{
    public DropTableResult? dropTableResult;
    public string cargoCoreID = "";
    public bool RerollEnabled;
    public CargoOpenedResult[]? cargoes;

    public CardInfo[]? cards => dropTableResult?.cards;

    public ItemInfo[]? items => dropTableResult?.items;

    /// <summary>
    /// Null if items is null or empty, because the default of a class is null.
    /// </summary>
    public ItemInfo? firstItem => items?.FirstOrDefault();

    public long[]? cur_added => dropTableResult?.cur_added;

    /// <summary>The wallet's totals after price and contents.</summary>
    public long[]? cur => dropTableResult?.cur;
}
