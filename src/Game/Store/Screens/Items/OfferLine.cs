namespace Ironvale.Game;

/// <summary>
/// Gives the facts on all offers of a row the same height, so that the images above them end on one line. An image that fills its frame takes
/// all the room that its own facts leave.
/// </summary>
public sealed class OfferLine : Behaviour
{
    private readonly List<(Transform Offer, Column? Facts)> m_Offers = [];
    private float m_Height;

    protected override void EachFrame()
    {
        bool isNew = m_Offers.Count != Transform.ChildCount || m_Offers.Exists(static entry => !entry.Offer.Exists());
        if (isNew)
            FindOffers();
        float highest = 0;
        foreach ((Transform offer, Column? facts) in m_Offers)
            highest = MathF.Max(highest, offer.Object.Active ? facts?.Preferred(Axis.Vertical) ?? 0 : 0);
        if (highest == m_Height && !isNew)
            return;
        m_Height = highest;
        foreach ((_, Column? facts) in m_Offers)
            facts?.Get<LayoutEntry>()?.Minimum = new Vector2(-1, highest);
    }

    private void FindOffers()
    {
        m_Offers.Clear();
        foreach (Transform offer in Transform.Children)
            m_Offers.Add((offer, IsFilled(offer) ? null : offer.Find("Facts")?.Get<Column>()));
    }

    private static bool IsFilled(Transform offer) => offer.Find("Show/Picture")?.Get<Image>() is { Kind: ImageKind.Cropped };
}
