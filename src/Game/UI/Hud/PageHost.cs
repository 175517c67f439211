namespace Ironvale.Game.UI;

/// <summary>
/// One of the crew, who stands beside a panel of a full page, as large as there is room for all of them. The panel moves aside if the window is
/// wide enough.
/// </summary>
public sealed class PageHost : Behaviour
{
    /// <summary>How far the panel moves, and what it leaves free beside itself, in canvas units.</summary>
    private const float LEAST_ASIDE = 70, MOST_ASIDE = 104, EDGE = 8;

    private float m_Place;

    [Authored, PersonName] private string m_Brask = "", m_Skarn = "";
    [Authored] private Image m_Figure = null!;

    private RectTransform Panel => (RectTransform)Transform.Parent!;

    protected override void WhenCreated()
    {
        m_Place = Panel.AnchoredPosition.X;

        // A raised hand must not cover what the panel holds.
        Transform.SetFirst();
    }

    protected override void WhenEnabled()
    {
        // The player may have changed sides.
        m_Figure.Sprite = null;
        MakeRoom();
    }

    protected override void AfterFrame() => MakeRoom();

    private void MakeRoom()
    {
        float edge = (((RectTransform)Panel.Parent!).Size.X - Panel.Size.X) / 2, room = edge - EDGE;
        bool fits = room >= LEAST_ASIDE;
        float aside = fits ? MathF.Min(room, MOST_ASIDE) : 0;
        Panel.AnchoredPosition = Panel.AnchoredPosition with { X = m_Place + aside };
        if (fits)
            m_Figure.Sprite ??= SpriteLoader.GetCheering(Played.Side == Faction.Skarn ? m_Skarn : m_Brask);
        m_Figure.Object.Active = fits && m_Figure.Sprite != null;
        if (m_Figure.Object.Active)
            Fit(edge + m_Place + aside);
    }

    /// <param name="width">From the edge of the window to the panel.</param>
    private void Fit(float width)
    {
        Vector2 image = m_Figure.Sprite!.Size, frame = ((RectTransform)m_Figure.Transform).Size / image;
        float drawn = image.X * MathF.Min(frame.X, frame.Y);
        Transform.LocalScale = new Vector3(MathF.Min((width - 2 * EDGE) / drawn, 1));
        var place = (RectTransform)Transform;
        place.AnchoredPosition = place.AnchoredPosition with { X = -width / 2 };
    }
}
