namespace Ironvale.Game.Platform;

/// <summary>Only logs, for development runs without a platform.</summary>
/// <remarks>Unused: for an editor, which unlocks no achievements.</remarks>
public sealed class EditorAchievementController : BaseAchievementController
{
    public override void AddToIncrementalAchievement(string id, int value) =>
        Log.Info($"[EditorAchievementController] Incrementing achievement {id} by value {value}");

    public override void UnlockAchievement(string id) => Log.Info($"[EditorAchievementController] Unlocking achievement {id}");

    public override void ShowUI() => Log.Info("[EditorAchievementController] im not showing you ui");
}
