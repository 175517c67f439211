namespace Ironvale.Game;

/// <summary>The achievements and their claims.</summary>
public interface IAchievements
{
    void SetAchievableClaimed();
}
