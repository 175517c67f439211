namespace Ironvale.Rules;

/// <summary>A task for the whole life of an account, in steps.</summary>
[Sheet(JSON_NAME)]
public sealed class AchievementData : AchievableData
{
    public const string JSON_NAME = "AchievementsData";

    public bool VisibleAfterComplete = true;
    public bool ProgressBarVisible = true;
    public int AchievementLevel = 1;
    public string GooglePlayAchievementID = "";
    public string IOSAchievementID = "";
}
