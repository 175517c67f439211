namespace Ironvale.Game;

/// <summary>
/// Keeps soldiers busy who have a target but nothing to do. Between two strikes, shooters keep aiming and others lower their weapon; those behind
/// the first rank kneel and aim, reload, or urge the others on. Winners cheer. It plays on a layer of its own, so that it never delays an action.
/// </summary>
internal sealed class FigureStance
{
    private const string LAYER = "Waiting";

    /// <summary>Metres.</summary>
    private const float ARMS_LENGTH = 2;

    /// <summary>Who has not struck for so long is no longer in the first rank.</summary>
    private const float SECONDS_AFTER_STRIKE = 3;

    /// <summary>Part of the way into or out of the stance, in a second.</summary>
    private const float SPEED = 4;

    private static readonly NameHash s_Aims = "Aims", s_Strikes = "Strikes", s_Wins = "Wins";

    private readonly Unit m_Unit;
    private readonly Animator? m_Animator;
    private readonly int m_Layer;
    private float m_Weight;
    private double m_Rested;
    private bool m_Strikes, m_Wins;

    public FigureStance(Unit unit)
    {
        m_Unit = unit;
        m_Animator = unit.GetAnimator();
        m_Layer = m_Animator?.Layer(LAYER) ?? -1;
        m_Animator?.SetBool(s_Aims, unit.GetData() is SoldierData { m_Class: not SoldierClass.Hero } && !IsHandToHand(unit));
    }

    /// <summary>Whether a unit strikes what stands before it; the others aim.</summary>
    public static bool IsHandToHand(Unit unit) => unit.GetEngageDistance() <= ARMS_LENGTH;

    public void OnStrike()
    {
        m_Rested = Time.Now + SECONDS_AFTER_STRIKE;
        SetStrikes(true);
    }

    /// <summary>For the rest of the battle.</summary>
    public void Cheer()
    {
        m_Wins = true;
        m_Animator?.SetBool(s_Wins, true);
    }

    public void Update()
    {
        if (m_Strikes && Time.Now > m_Rested)
            SetStrikes(false);
        float wanted = m_Layer >= 0 && (m_Wins || IsWaiting()) ? 1 : 0;
        if (m_Weight == wanted)
            return;
        float step = SPEED * Time.Step;
        m_Weight += Math.Clamp(wanted - m_Weight, -step * 2, step);
        m_Animator?.SetWeight(m_Layer, m_Weight);
    }

    private void SetStrikes(bool strikes)
    {
        m_Strikes = strikes;
        m_Animator?.SetBool(s_Strikes, strikes);
    }

    private bool IsWaiting() =>
        m_Unit.GetCurrentAction() is null or IdleAction2 or BaseAttackAction2 { AllowTargeting: true } && !m_Unit.IsMoving()
        && m_Unit.GetTarget() != null && !VictoryConditions.IsDecided();
}
