namespace Ironvale.Rules;

/// <summary>A small reward for doing something for the first time.</summary>
[Sheet(JSON_NAME)]
public sealed class TipsData : AchievableData
{
    public const string JSON_NAME = "TipsData";

    public bool VisibleAfterComplete = true;
    public bool ProgressBarVisible = true;
    public int AchievementLevel = 1;
}
