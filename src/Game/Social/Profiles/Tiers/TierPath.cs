namespace Ironvale.Game;

/// <summary>A tier's piece of the path that joins the emblems of all tiers, lit as far as the player has come.</summary>
public sealed class TierPath : Behaviour
{
    [Authored] private RectTransform m_Upper = null!;
    [Authored] private RectTransform m_Lower = null!;

    /// <param name="reached">How far the player is beyond this tier's emblem, in tiers; negative before it.</param>
    /// <param name="isFirst">Nothing leads to the first tier.</param>
    /// <param name="isLast">Nothing follows the last tier.</param>
    public void Show(float reached, bool isFirst, bool isLast)
    {
        Fill(m_Upper, (reached * 2) + 1, !isFirst);
        Fill(m_Lower, reached * 2, !isLast);
    }

    /// <summary>The path leads down the list.</summary>
    private static void Fill(RectTransform fill, float share, bool exists)
    {
        fill.Parent!.Object.Active = exists;
        fill.AnchorMin = new Vector2(0, 1 - Math.Clamp(share, 0, 1));
    }
}
