/*
 * Holds one log entry with up to four optional texts, whose meaning depends on the entry. GetID
 * turns the text id into a number: "12" gives 12, "a1" gives 0.
 */
namespace Ironvale.Messages;

public class ActivityLogItem
{
    public string id = "";
    public string logType = "";
    public string? data1;
    public string? data2;
    public string? data3;
    public string? data4;
    public int elapsedTime;
    public int replay_id;

    /// <summary>0 if the id is not a number.</summary>
    public int GetID() => int.TryParse(id, System.Globalization.CultureInfo.InvariantCulture, out int number) ? number : 0;
}
