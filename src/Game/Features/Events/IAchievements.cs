namespace Ironvale.Game;

/// <summary>The achievements and their claims.</summary>
public interface IAchievements
{
    /// <summary>Tips for newcomers take the place of everything else.</summary>
    bool HasExclusiveTips { get; }

    void SetAchievableClaimed();

    int CountNew();

    int CountComplete();
}
