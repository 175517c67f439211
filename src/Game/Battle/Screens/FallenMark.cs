namespace Ironvale.Game.UI;

/// <summary>
/// A small pin that marks for a moment where a squad of the player has been beaten. It goes as soon as they land again, or somebody comes where it would
/// hide them or their bar: the card and the notice beside the clock tell the same.
/// </summary>
public sealed class FallenMark : Behaviour
{
    private const float SECONDS = 1.4f, FADE_SECONDS = .25f;

    /// <summary>Metres above the ground: higher than the heads of those who fight on there, and of the beaten, who fly off.</summary>
    private const float HEIGHT = 5.2f;

    /// <summary>Between two looks for those who come near.</summary>
    private const float SECONDS_BETWEEN_LOOKS = .1f;

    /// <summary>How far it may make way for others, in canvas units.</summary>
    private static readonly Vector2 s_Reach = new(40, 48);

    private float m_Left = SECONDS, m_NextLook = SECONDS - SECONDS_BETWEEN_LOOKS;
    private UnitSpawningPanel m_Card = null!;

    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Portrait = null!;

    /// <param name="place">On the ground.</param>
    /// <param name="card">Of the squad.</param>
    public void Show(Vector3 place, UnitSpawningPanel card)
    {
        m_Card = card;
        m_Portrait.Sprite = SpriteLoader.GetImage(card.GetUnitData()!.GetCoreID());
        WorldUIManager.Get()?.Add(Transform);
        m_Anchor.Anchor(place + (Vector3.UnitY * HEIGHT));
        var plate = (RectTransform)m_Group.Transform;
        float scale = plate.Canvas?.ScaleFactor ?? 1;
        Vector2 size = plate.Size * scale, low = m_Anchor.ScreenPosition - size with { Y = 0 } / 2;
        var home = new Rect(low.X, low.Y, size.X, size.Y);
        if (MarkLayout.FindWay(home, s_Reach * scale, null, SECONDS) is { } way && !IsInTheWay(home.Move(way)))
            m_Anchor.ScreenOffset = way / scale;
        else
            World.Destroy(Object);
    }

    private static bool IsInTheWay(Rect area) => MarkObstacles.IsOnFigure(area) || MarkLayout.IsTaken(area);

    protected override void EachFrame()
    {
        m_Left = m_Card.IsSpawned() ? 0 : m_Left - Time.RealStep;
        if (m_Left > FADE_SECONDS && m_Left <= m_NextLook)
        {
            m_NextLook = m_Left - SECONDS_BETWEEN_LOOKS;
            m_Left = IsInTheWay(((RectTransform)m_Group.Transform).ScreenRect) ? FADE_SECONDS : m_Left;
        }

        m_Group.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        if (m_Left <= 0)
            World.Destroy(Object);
    }
}
