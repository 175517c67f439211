namespace Ironvale.Game;

/// <summary>
/// Keeps soldiers busy who have a target but nothing to do, such as those behind the first rank: they kneel and aim, reload, or urge the
/// others on. Winners cheer. It plays on a layer of its own, so that it never delays an action.
/// </summary>
internal sealed class FigureStance
{
    private const string LAYER = "Waiting";

    /// <summary>Metres.</summary>
    private const float ARMS_LENGTH = 2;

    /// <summary>Between two strikes they keep their usual stance.</summary>
    private const float SECONDS_AFTER_STRIKE = 1.6f;

    /// <summary>Part of the way into or out of the stance, in a second.</summary>
    private const float SPEED = 4;

    private static readonly NameHash s_Aims = "Aims", s_Wins = "Wins";

    private readonly Unit m_Unit;
    private readonly Animator? m_Animator;
    private readonly int m_Layer;
    private float m_Weight;
    private double m_Rested;
    private bool m_Wins;

    public FigureStance(Unit unit)
    {
        m_Unit = unit;
        m_Animator = unit.GetAnimator();
        m_Layer = m_Animator?.Layer(LAYER) ?? -1;
        m_Animator?.SetBool(s_Aims, unit.GetData() is SoldierData { m_Class: not SoldierClass.Hero } && !IsHandToHand(unit));
    }

    /// <summary>Whether a unit strikes what stands before it; the others aim.</summary>
    public static bool IsHandToHand(Unit unit) => unit.GetEngageDistance() <= ARMS_LENGTH;

    public void OnStrike() => m_Rested = Time.Now + SECONDS_AFTER_STRIKE;

    /// <summary>For the rest of the battle.</summary>
    public void Cheer()
    {
        m_Wins = true;
        m_Animator?.SetBool(s_Wins, true);
    }

    public void Update()
    {
        float wanted = m_Layer >= 0 && (m_Wins || IsWaiting()) ? 1 : 0;
        if (m_Weight == wanted)
            return;
        float step = SPEED * Time.Step;
        m_Weight += Math.Clamp(wanted - m_Weight, -step * 2, step);
        m_Animator?.SetWeight(m_Layer, m_Weight);
    }

    private bool IsWaiting() =>
        Time.Now > m_Rested && m_Unit.GetCurrentAction() is null or IdleAction2 && !m_Unit.IsMoving() && m_Unit.GetTarget() != null
        && !VictoryConditions.IsDecided();
}
