namespace Ironvale.Game.Platform;

/// <summary>The controller that the game uses; it hands unlocks straight to the platform.</summary>
public sealed class AndroidAchievementController : BaseAchievementController
{
    public override void UnlockAchievement(string id) => Host.Services.Achievements.Unlock(id, OnAchievement);
}
