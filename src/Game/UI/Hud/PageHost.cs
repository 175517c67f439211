namespace Ironvale.Game.UI;

/// <summary>One of the crew, who stands beside a panel of a full page. The panel moves aside for them if the window is wide enough.</summary>
public sealed class PageHost : Behaviour
{
    /// <summary>How far the panel moves, and what it leaves free beside itself, in canvas units.</summary>
    private const float LEAST_ASIDE = 70, MOST_ASIDE = 104, EDGE = 8;

    private float m_Place;

    [Authored] private string m_Brask = "", m_Skarn = "";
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
        float room = ((((RectTransform)Panel.Parent!).Size.X - Panel.Size.X) / 2) - EDGE;
        bool fits = room >= LEAST_ASIDE;
        Panel.AnchoredPosition = Panel.AnchoredPosition with { X = m_Place + (fits ? MathF.Min(room, MOST_ASIDE) : 0) };
        m_Figure.Sprite ??= SpriteLoader.GetCheering(Played.Side == Faction.Skarn ? m_Skarn : m_Brask);
        m_Figure.Object.Active = fits && m_Figure.Sprite != null;
    }
}
