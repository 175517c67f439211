namespace Ironvale.Game.UI;

/// <summary>Pins the face of a beaten hero for a moment above the place where it happened. It goes at once when the hero lands again.</summary>
public sealed class FallenMark : Behaviour
{
    private const float SECONDS = 1.4f, FADE_SECONDS = .25f;

    /// <summary>Metres above the ground: higher than the heads of those who fight on there.</summary>
    private const float HEIGHT = 3.6f;

    private float m_Left = SECONDS;
    private UnitSpawningPanel? m_Card;

    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Portrait = null!;

    /// <param name="place">On the ground.</param>
    /// <param name="card">Of the hero.</param>
    public void Show(Vector3 place, UnitSpawningPanel card)
    {
        m_Card = card;
        m_Portrait.Sprite = SpriteLoader.GetImage(card.GetUnitData()!.GetCoreID());
        WorldUIManager.Get()?.Add(Transform);
        m_Anchor.Anchor(place + (Vector3.UnitY * HEIGHT));
    }

    protected override void EachFrame()
    {
        m_Left = m_Card?.IsSpawned() == true ? 0 : m_Left - Time.RealStep;
        m_Group.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        if (m_Left <= 0)
            World.Destroy(Object);
    }
}
