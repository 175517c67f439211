namespace Ironvale.Game;

/// <summary>
/// Lets soldiers who fight with their back to the player look over a shoulder now and then, as one would see only their hats. It turns the head
/// on a layer of its own, so that it never delays an action.
/// </summary>
internal sealed class FigureGlance(Unit unit)
{
    private const string LAYER = "Looking";

    /// <summary>Seconds from one glance to the next, and of one.</summary>
    private const float INTERVAL = 4.5f, LENGTH = 1.4f;

    /// <summary>Seconds between the glances of one member of a squad and the next.</summary>
    private const float STAGGER = 1.7f;

    /// <summary>Part of the way to the shoulder, or back, in a second.</summary>
    private const float SPEED = 5;

    private static readonly NameHash s_LooksRight = "LooksRight";

    private readonly Animator? m_Animator = unit.GetAnimator();
    private readonly int m_Layer = unit.GetAnimator()?.Layer(LAYER) ?? -1;
    private float m_Weight;

    public void Update()
    {
        float wanted = m_Layer >= 0 && IsTime() && IsSeenFromBehind() ? 1 : 0;
        if (m_Weight == wanted)
            return;
        if (m_Weight == 0)
            m_Animator?.SetBool(s_LooksRight, Vector3.Dot(unit.Transform.Right, GameView.TowardsCamera) > 0);
        float step = SPEED * Time.Step;
        m_Weight += Math.Clamp(wanted - m_Weight, -step, step);
        m_Animator?.SetWeight(m_Layer, m_Weight);
    }

    private bool IsTime() => (Time.Now + unit.GetID() * STAGGER) % INTERVAL < LENGTH && !unit.IsMoving() && !VictoryConditions.IsDecided();

    private bool IsSeenFromBehind() => Vector3.Dot(unit.Transform.Forward, GameView.TowardsCamera) < -.15f;
}
