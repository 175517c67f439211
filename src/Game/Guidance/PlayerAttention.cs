using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Whether something may open by itself.</summary>
public static class PlayerAttention
{
    /// <summary>
    /// True while the player is guided somewhere, is told something, is asked something or places a building. Whatever opens by itself must
    /// wait: it would be covered, deselect the building where it happens to be, or keep the player from what the guidance points at.
    /// </summary>
    public static bool IsTaken() =>
        TutorialChunkPlayer.IsGuiding() || TutorialHUD.Get()?.IsConvoDone() == false || ScreenManager.Get().IsQuestionOpen
        || PlayerBaseMoveManager.Instance is { IsMoving: true };
}
