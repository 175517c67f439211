/*
 * Looks up event settings, whose values are stored as text, and parses them on each call.
 */
namespace Ironvale.Rules;

public sealed class EventTunablesDB : DataBase<EventTunables, string>
{
    /// <summary>
    /// A missing row or a value that is not a whole number, such as "7.5", gives 0.
    /// </summary>
    public int GetAsInt(string key) =>
        int.TryParse(Get(key)?.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;

    public float GetAsFloat(string key) =>
        Get(key) is { } row && TunableValue.TryParseNumber(row.Value, out float value) ? value : 0;
}
