/*
 * Parses every cell whose column carries DateAttribute and reports those that don't match
 * Schedule.FORMAT exactly.
 */
using System.Globalization;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Dates use the one format that game and server parse.</summary>
internal sealed class DateCheck : ITableCheck
{
    /// <summary>
    /// A cell without text doesn't parse either, so a marked column must be filled in each row.
    /// </summary>
    public IEnumerable<Problem> Check(DesignSheets design) =>
        from found in Cell.Marked<DateAttribute>(design)
        where !DateTime.TryParseExact(found.Cell.Text, Schedule.FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out _)
        select found.Cell.Report($"\"{found.Cell.Text}\" is not a date in the format {Schedule.FORMAT}");
}
