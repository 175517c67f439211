namespace Ironvale.Rules;

/// <summary>Reads and writes the dates of the design tables. They carry no zone and mean UTC.</summary>
public static class Schedule
{
    public const string FORMAT = "yyyy-MM-ddTHH:mm:ssZ";

    public static DateTime Parse(string text) =>
        DateTime.TryParseExact(text, FORMAT, CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out DateTime date)
            ? date
            : DateTime.MaxValue;

    public static string Write(DateTime date) => date.ToString(FORMAT, CultureInfo.InvariantCulture);
}
