namespace Ironvale.Game.UI;

/// <summary>A small pin that marks for a moment where a squad of the player has been beaten. It goes as soon as they land again.</summary>
public sealed class FallenMark : Behaviour
{
    private const float SECONDS = 1.4f, FADE_SECONDS = .25f;

    /// <summary>Metres above the ground: higher than the heads of those who fight on there, and of the beaten, who fly off.</summary>
    private const float HEIGHT = 5.2f;

    /// <summary>How far it may make way for others, in canvas units.</summary>
    private static readonly Vector2 s_Reach = new(30, 36);

    private float m_Left = SECONDS;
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
        m_Anchor.ScreenOffset = MarkLayout.FindWay(new Rect(low.X, low.Y, size.X, size.Y), s_Reach * scale, null, SECONDS) / scale ?? Vector2.Zero;
    }

    protected override void EachFrame()
    {
        m_Left = m_Card.IsSpawned() ? 0 : m_Left - Time.RealStep;
        m_Group.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        if (m_Left <= 0)
            World.Destroy(Object);
    }
}
