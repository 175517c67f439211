/*
 * Adds an id, start time and progress to an achievable; a progress of 0 is left out of written
 * JSON.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class MissionUpdate : AchievableUpdate
{
    public string missionid = "";
    public long start_time;
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public float complete_pct;
}
