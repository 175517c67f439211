namespace Ironvale.Game;

/// <summary>Somebody or something that the view tries to show whole.</summary>
/// <param name="Foot">Below the middle of the figure; above the ground if it flies.</param>
/// <param name="Width">Metres.</param>
/// <param name="Height">Metres from its foot to the top of its bar.</param>
/// <param name="Weight">How much it matters.</param>
public readonly record struct FollowedFigure(Vector3 Foot, float Width, float Height, float Weight)
{
    /// <summary>
    /// How much worse than for others it is when a panel covers it, or an edge of the window cuts it off. 0 if a part of it is better than nothing.
    /// </summary>
    public float HidingCost { get; init; } = 1;
}
