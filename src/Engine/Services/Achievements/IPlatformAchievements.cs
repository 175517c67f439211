namespace Ironvale.Engine;

/// <summary>The achievements that the player's platform keeps. The callbacks receive whether the report was stored.</summary>
public interface IPlatformAchievements
{
    void Unlock(string id, Action<bool> done);

    void Increment(string id, int steps, Action<bool> done);

    void ShowList();
}
