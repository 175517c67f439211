namespace Ironvale.Messages;

/// <summary>The counts that missions, achievements and tips share.</summary>
public abstract class AchievableUpdate
{
    public int cur_count;
    public int str1_count;
    public int str2_count;
    public int rewarded;
}
