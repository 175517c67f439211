/*
 * Recomputes one uniform scale when enabled and after each frame, so that it follows size changes
 * of the object or its parent.
 */
namespace Ironvale.Game;

/// <summary>Scales its object down until it fits into its parent.</summary>
public sealed class UIFitInsideParent : Behaviour
{
    private const float LARGEST = 1000;

    [Authored] public float horizontalInset;
    [Authored] public float verticalInset;
    [Authored] public bool allowUpscale;

    public void Rescale()
    {
        if (Transform is not RectTransform { Parent: RectTransform parent } rect)
            return;
        var offset = new Vector2(MathF.Abs(rect.LocalPosition.X), MathF.Abs(rect.LocalPosition.Y));
        // The offset counts twice because a shifted object loses room on one side. With a parent
        // 100 wide, an object of 130, an inset of 10 and an offset of 25, the share is 100 / 200 =
        // 0.5.
        Vector2 shares = parent.Size / (rect.Size + (2 * new Vector2(horizontalInset, verticalInset)) + (2 * offset));
        float scale = MathF.Min(MathF.Min(shares.X, shares.Y), allowUpscale ? LARGEST : 1);
        if (!Core.Util.Approximately(scale, rect.LocalScale.X))
            rect.LocalScale = new Vector3(scale, scale, rect.LocalScale.Z);
    }

    protected override void WhenEnabled() => Rescale();

    protected override void AfterFrame() => Rescale();
}
