namespace Ironvale.Game.UI;

/// <summary>Points for a moment at the place where the last of a squad has fallen.</summary>
public sealed class FallenMark : Behaviour
{
    private const float SECONDS = 2.6f, FADE_SECONDS = .3f;

    /// <summary>Metres above the ground.</summary>
    private const float HEIGHT = .8f;

    private float m_Left = SECONDS;

    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Portrait = null!;

    public void Show(Vector3 place, Sprite? portrait)
    {
        m_Portrait.Sprite = portrait;
        WorldUIManager.Get()?.Add(Transform);
        m_Anchor.Anchor(place + (Vector3.UnitY * HEIGHT));
    }

    protected override void EachFrame()
    {
        m_Left -= Time.RealStep;
        m_Group.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        if (m_Left <= 0)
            World.Destroy(Object);
    }
}
