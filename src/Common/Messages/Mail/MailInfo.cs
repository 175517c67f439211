/*
 * Leaves out Level, charges, rank and injuredTime when they are 0, but writes Amount even then, so
 * a reader must take a missing number as 0.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>A card or an item that a mail grants.</summary>
public class MailInfo
{
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int Level;
    public int Amount;

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int charges;

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int rank;

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int injuredTime;
    /// <summary>
    /// Has no attribute because the response options already omit null.
    /// </summary>
    public string? Rarity;
    public string? CoreID;
}
