/*
 * Sends unlocks, increments and the request for the list to Host.Services.Achievements.
 * OnAchievement is the callback for the first two and just logs the result, so a failed report is
 * neither retried nor passed to the caller.
 */
namespace Ironvale.Game.Platform;

/// <summary>Reports achievements through the engine's platform service.</summary>
public class BaseAchievementController
{
    public static void OnAchievement(bool success) => Log.Info($"[Platform] First party achievement success state: {success}");

    public virtual void AddToIncrementalAchievement(string id, int value) => Host.Services.Achievements.Increment(id, value, OnAchievement);

    public virtual void UnlockAchievement(string id)
    {
        Log.Info($"[Platform] Unlocking first party achievement {id}");
        Host.Services.Achievements.Unlock(id, OnAchievement);
    }

    public virtual void ShowUI() => Host.Services.Achievements.ShowList();
}
