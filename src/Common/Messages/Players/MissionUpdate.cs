namespace Ironvale.Messages;

public class MissionUpdate : AchievableUpdate
{
    public string missionid = "";
    public long start_time;
    public float complete_pct;
}
