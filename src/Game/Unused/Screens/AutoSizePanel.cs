namespace Ironvale.Game.UI;

/// <summary>Sets its height to reach its lowest child.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class AutoSizePanel : Behaviour
{
    protected override void EachFrame()
    {
        float lowest = 0;
        foreach (Transform child in Transform.Children)
        {
            if (child is RectTransform rect)
                lowest = MathF.Max(lowest, MathF.Abs(rect.OffsetMin.Y));
        }

        ((RectTransform)Transform).SetSize(Axis.Vertical, lowest);
    }
}
