/*
 * Converts buildings, cards, crates and other state into the records that replies carry, with the
 * field names and types the client expects. Nothing here changes state or reads a clock: amounts
 * that grow with time are computed for the time passed in. Coordinates are sent as text in the
 * invariant culture, since a server with a decimal comma would otherwise write 1,5 instead of 1.5.
 */
using System.Globalization;

namespace Ironvale.Server;

/// <summary>Response records for the parts of a player's state that several responses share.</summary>
internal static class Records
{
    private const string COMPLETE = "0";
    private const string IN_WORK = "1";
    private const int INJURED = 2;

    /// <summary>
    /// A building as its owner sees it. WorkStarted decides the state: 0 gives complete, any other
    /// value in work, with that value as the start time. The uncollected amount is cut to a whole
    /// number, 12.9 to 12, and goes with startTimeResource, the moment it was computed for.
    /// </summary>
    public static BuildingUpdate Of(Home home, Building building, Faction faction, long now) => new()
    {
        buildingType = building.Type,
        x = building.X.ToString(CultureInfo.InvariantCulture),
        z = building.Z.ToString(CultureInfo.InvariantCulture),
        state = building.WorkStarted == 0 ? COMPLETE : IN_WORK,
        faction = Factions.FactionToInt(faction),
        startTime = building.WorkStarted,
        startTimeResource = now,
        uncollectedResource = (int)home.GetProduced(building, now),
    };

    /// <summary>A building as other players see it: complete, at its effective level.</summary>
    public static BuildingUpdate Of(BuildingData row, Building building, double produced, long now) => new()
    {
        buildingType = row.m_FullName,
        x = building.X.ToString(CultureInfo.InvariantCulture),
        z = building.Z.ToString(CultureInfo.InvariantCulture),
        state = COMPLETE,
        faction = Factions.FactionToInt(row.m_Faction),
        startTime = 0,
        startTimeResource = now,
        uncollectedResource = (int)produced,
    };

    /// <summary>
    /// The injury state depends only on whether Injured is above 0; the time itself is sent along,
    /// and no clock is consulted.
    /// </summary>
    public static CardUpdate Of(string name, Card card) => new()
    {
        coreid = name,
        level = card.Level,
        rank = card.Rank,
        amount = card.Spare,
        injuredTime = card.Injured,
        injuryState = card.Injured > 0 ? INJURED : 0,
        charges = card.Charges,
    };

    /// <summary>
    /// Items travel in the same record as cards; level, rank and the rest stay at their defaults.
    /// </summary>
    public static CardUpdate OfItem(string id, int amount) => new() { coreid = id, amount = amount };

    public static CargoServerUpdate Of(int slot, Crate crate) => new()
    {
        slot = slot,
        type = crate.Type,
        opened_state = crate.Unlocking ? 1 : 0,
        startTime = crate.StartTime,
        stars = crate.Stars,
        pvpTier = crate.PvpTier,
    };

    public static BattleCargoState Of(CargoCharges cargo) => new(cargo.Left, cargo.PeriodStart);

    public static ResourceBoat Of(CreditBoat boat) => new() { startTime = boat.StartTime, nodeCount = boat.Areas, amount = boat.Amount };

    public static LoginRewardProgress Of(string calendar, CalendarProgress progress) => new()
    {
        calendarid = calendar,
        cur_day = progress.Day,
        claimed_day = progress.Claimed,
        groupid = progress.Group,
        group_order = 0,
        ts = 0,
        elapsed_time = 0,
    };

    /// <summary>
    /// In the order of Sides, the same as that of the columns trophies0 and trophies1.
    /// </summary>
    public static int[] Trophies(Player player) => [.. player.Sides.Select(side => side.Trophies)];
}
