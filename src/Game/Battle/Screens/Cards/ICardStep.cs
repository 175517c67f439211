namespace Ironvale.Game.UI;

/// <summary>A tutorial step that waits for a card to be dropped on its target.</summary>
public interface ICardStep
{
    /// <summary>Despite its name, true when the point is outside the step's target circle.</summary>
    bool IsInDeployRange(Vector3 position);

    void SetDone();
}
