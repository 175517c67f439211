namespace Ironvale.Rules;

/// <summary>One day of a login calendar.</summary>
[Sheet("LoginCalendarGroupDay")]
public sealed class LoginCalendarGroupDay : TaskReward
{
    public string GroupID = "";
    public int Day;
    public bool IsCalloutDay;
}
