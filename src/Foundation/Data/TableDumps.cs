/*
 * Builds multi-line debug text from design tables. Each GetDebugString overload turns its rows
 * into lines and hands them to Dump, which adds the title and enumerates them. Event and gacha
 * rows go through a Describe overload that serializes chosen members to JSON; the other tables
 * rely on string interpolation of the row.
 */
using System.Text.Json;

namespace Ironvale.Game;

/// <summary>Tables as text for the log; scheduled rows include their state at the server's time.</summary>
public static class TableDumps
{
    public static string GetDebugString(this EventDataDB table) =>
        Dump("EVENT DATA", table.GetValues().Select(static row => $"{row.ID}: {Describe(row, ServerTime.UtcNow)}"));

    public static string GetDebugString(this BuyoutGachaDB table) =>
        Dump("BuyoutGacha Data", table.GetValues().Select(static row => $"key : {row.ID} Value : {Describe(row, ServerTime.UtcNow)}"));

    public static string GetDebugString(this BuyoutDropTableDB table) =>
        Dump("BuyoutDropTableDB Data", table.GetAllTables().Select(static entry => $"{entry.Key}: {entry.Value}"));

    public static string GetDebugString(this ItemDB table) =>
        Dump("Item Data", table.GetValues().Select(static row => $"key : {row.ID} Value : {row}"));

    /// <summary>
    /// Two newlines follow each row, the last one included, so that a blank line separates long
    /// entries.
    /// </summary>
    private static string Dump(string title, IEnumerable<string> rows) =>
        $"********** {title} **********\n{string.Concat(rows.Select(static row => row + "\n\n"))}";

    /// <summary>
    /// Only members listed here reach the log, and their names become the JSON keys. Title and
    /// description are the Brask keys, untranslated.
    /// </summary>
    private static string Describe(EventData row, DateTime now) => JsonSerializer.Serialize(new
    {
        row.ID,
        row.InstanceID,
        row.Enabled,
        row.Start,
        row.End,
        row.PrePhasePeriod,
        row.PostPhasePeriod,
        row.MainImageBrask,
        row.MainImageSkarn,
        TitleLoc = row.TitleLocBrask,
        DescLoc = row.DescLocBrask,
        row.InfoTooltipLoc,
        state = row.GetState(now),
        timeToStart = row.GetTimeToStart(now),
        timeToEnd = row.GetTimeToEnd(now),
    });

    /// <summary>
    /// State and both times use the same instant, so they agree within a row.
    /// </summary>
    private static string Describe(BuyoutGachaData row, DateTime now) => JsonSerializer.Serialize(new
    {
        row.ID,
        row.InstanceID,
        row.BuyoutDropTableCoreID,
        row.Enabled,
        row.Start,
        row.End,
        row.OverrideCronID,
        row.RollCostCurrency,
        row.RollCostCurrencyIndex,
        row.RollcostValue,
        row.ResetCostCurrency,
        row.ResetCostCurrencyIndex,
        row.ResetCostValue,
        state = row.GetState(now),
        timeToStart = row.GetTimeToStart(now),
        timeToEnd = row.GetTimeToEnd(now),
    });
}
