namespace Ironvale.Rules;

/// <summary>A multi-step task that lasts for the life of an account.</summary>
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
