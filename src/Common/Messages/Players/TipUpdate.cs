/*
 * Adds progress to an achievement; 0 is left out when written.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class TipUpdate : AchievementUpdate
{
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public float complete_pct;
}
