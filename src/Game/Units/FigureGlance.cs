namespace Ironvale.Game;

/// <summary>
/// Lets soldiers who have their back to the player show a cheek, and look over that shoulder now and then, as one would see only their hats. It
/// turns the head on a layer of its own, so that it never delays an action.
/// </summary>
internal sealed class FigureGlance(Unit unit, FigureFacing facing)
{
    private const string LAYER = "Looking";

    /// <summary>Seconds from one glance to the next, and of one.</summary>
    private const float INTERVAL = 4.5f, LENGTH = 1.4f;

    /// <summary>Seconds between the glances of one member of a squad and the next.</summary>
    private const float STAGGER = 1.7f;

    /// <summary>Radians between the directions of view and head: while the figure walks, while it stands, and in a glance.</summary>
    private const float HELD_WALKING = 1.9f, HELD = 2.2f, GLANCE = 2.6f;

    /// <summary>Radians by which the clip turns the head.</summary>
    private const float SHOULDER = 1.95f;

    /// <summary>Part of the way to the shoulder, or back, in a second.</summary>
    private const float SPEED = 4;

    private static readonly NameHash s_LooksRight = "LooksRight";

    private readonly Animator? m_Animator = unit.GetAnimator();
    private readonly int m_Layer = unit.GetAnimator()?.Layer(LAYER) ?? -1;
    private float m_Weight;
    private bool m_LooksRight;

    public void Update()
    {
        float wanted = m_Layer < 0 || VictoryConditions.IsDecided() || m_LooksRight != facing.ShowsRight ? 0 : GetWanted();
        if (m_Weight == 0 && m_LooksRight != facing.ShowsRight)
        {
            m_LooksRight = facing.ShowsRight;
            m_Animator?.SetBool(s_LooksRight, m_LooksRight);
        }

        if (m_Weight == wanted)
            return;
        float step = SPEED * Time.Step;
        m_Weight += Math.Clamp(wanted - m_Weight, -step, step);
        m_Animator?.SetWeight(m_Layer, m_Weight);
    }

    private float GetWanted()
    {
        bool isTime = (Time.Now + unit.GetID() * STAGGER) % INTERVAL < LENGTH;
        float angle = unit.IsMoving() ? HELD_WALKING
            : isTime ? GLANCE
            : HELD;
        return Maths.Clamp01((angle - facing.FromView) / SHOULDER);
    }
}
