namespace Ironvale.Game;

/// <summary>Gives the facts on all offers of a row the same height, so that the images above them end on one line.</summary>
public sealed class OfferLine : Behaviour
{
    private float m_Height;

    protected override void EachFrame()
    {
        float highest = 0;
        foreach (Transform offer in Transform.Children)
            highest = MathF.Max(highest, offer.Object.Active ? FindFacts(offer)?.Preferred(Axis.Vertical) ?? 0 : 0);
        if (highest == m_Height)
            return;
        m_Height = highest;
        foreach (Transform offer in Transform.Children)
            FindFacts(offer)?.Get<LayoutEntry>()?.Minimum = new Vector2(-1, highest);
    }

    private static Column? FindFacts(Transform offer) => offer.Find("Facts")?.Get<Column>();
}
