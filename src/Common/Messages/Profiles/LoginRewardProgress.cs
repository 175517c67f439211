namespace Ironvale.Messages;

/// <summary>A player's progress in one login calendar.</summary>
public class LoginRewardProgress
{
    public string calendarid = "";
    public int cur_day;
    public int claimed_day;
    public string groupid = "";
    public int group_order;
    public int ts;
    public int elapsed_time;
}
