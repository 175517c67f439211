/*
 * Edits a player's record so that the matrix finds room to build, empty pockets or a missing piece
 * of land. The methods change the player inside the request in place and save nothing themselves;
 * a caller such as PlayHost.ChangePlayer loads the record before and stores it after. Buildings
 * and land belong to the side being played, and faction-dependent currencies are converted for the
 * player's faction.
 */
namespace Ironvale.Bench.Play;

/// <summary>What the matrix needs of its account.</summary>
internal static class AccountChanges
{
    private const int PLENTY = 900_000, HARDLY_ANYTHING = 10;

    /// <summary>
    /// Matched as part of the type name, so a prefix or suffix doesn't matter. Each count is an
    /// upper limit.
    /// </summary>
    private static readonly (string Building, int Count)[] s_Removed = [("Def_MGTurret", 1), ("Def_TankTrap", 6), ("Def_Mine", 2), ("Build_OilProd", 1)];
    private static readonly CurrencyType[] s_Resources = [CurrencyType.Oil, CurrencyType.Gold, CurrencyType.Metal];

    /// <summary>Leaves something to build, and the resources for it. Walls would stand in the way of the buildings that are moved.</summary>
    public static void MakeRoom(Request request)
    {
        request.Player.Played.Traps = new TrapNetwork();
        foreach ((string kind, int count) in s_Removed)
            Remove(request, building => building.Type.Contains(kind), count);
        SetAmounts(request, s_Resources, PLENTY);
        SetAmounts(request, [.. Enum.GetValues<CurrencyType>().Where(static currency => currency is >= CurrencyType.Alliance and < CurrencyType.Last)], PLENTY);
    }

    public static void Impoverish(Request request) => SetAmounts(request, s_Resources, HARDLY_ANYTHING);

    /// <summary>Takes the last area back, with all that stands on it.</summary>
    public static void RemoveLand(Request request)
    {
        Side side = request.Player.Played;
        // The area must shrink before the removal, since the test below reads it to find what no
        // longer fits. An account already below the top level keeps its area.
        side.BaseArea = Math.Min(side.BaseArea, BaseLand.MaxAreaLevel - 1);
        Remove(request, building => !BaseLand.Fits(DBManager.Tables.Buildings.Get(NameId.Of(building.Type))!, building.X, building.Z, side.BaseArea),
            int.MaxValue);
    }

    private static void Remove(Request request, Func<Building, bool> test, int count)
    {
        SortedDictionary<int, Building> buildings = request.Player.Played.Buildings;
        // Takes the lowest ids first: with matches 4, 9 and 12 and a count of 2, it removes 4 and
        // 9. The copy is needed because the dictionary can't change while it is enumerated.
        foreach (int id in buildings.Where(entry => test(entry.Value)).Take(count).Select(static entry => entry.Key).ToArray())
            buildings.Remove(id);
    }

    private static void SetAmounts(Request request, CurrencyType[] currencies, long amount)
    {
        foreach (CurrencyType currency in currencies)
        {
            FactionCurrency slot = Currencies.ConvertCurrency(currency, request.Player.Faction);
            // The wallet takes a difference, not a total: holding 250 and wanting 10 books -240.
            request.Player.Wallet.Change(slot, amount - request.Player.Wallet[slot], "matrix");
        }
    }
}
