namespace Ironvale.Game;

/// <summary>
/// Keeps soldiers busy who have a target but nothing to do. Between two strikes, shooters keep aiming and others raise their weapon; those behind
/// the first rank aim, reload, shake a fist, or urge the others on. Winners cheer. The members of a squad carry their weapons in different ways. It
/// plays on layers of its own, so that it never delays an action.
/// </summary>
internal sealed class FigureStance
{
    private const string LAYER = "Waiting", LEGS = "Side Steps", CARRYING = "Carrying";

    /// <summary>Metres.</summary>
    private const float ARMS_LENGTH = 2;

    /// <summary>Who has not struck for so long is no longer in the first rank.</summary>
    private const float SECONDS_AFTER_STRIKE = 3;

    /// <summary>Part of the way into or out of the stance, in a second.</summary>
    private const float SPEED = 4;

    private static readonly NameHash s_Aims = "Aims", s_Strikes = "Strikes", s_Wins = "Wins", s_Runs = "Runs";
    private static readonly NameHash s_Idle = "Idle", s_Fidget = "Fidget", s_Attack = "Attack";

    /// <summary>The states of those who run, or jump ashore to do so.</summary>
    private static readonly NameHash[] s_Running = ["Move", "Intro", "Intro/Curled", "Intro/Striding"];

    /// <summary>The states of those who have both feet on the ground.</summary>
    private static readonly NameHash[] s_Standing =
        ["Idle", "Fidget", "Attack", "SpecialAttack", "Heal", "Skill", "Summon", "Taunt", "Spell", "Spell2", "Slash", "Hit", "Move"];

    private readonly Unit m_Unit;
    private readonly Animator? m_Animator;
    private readonly int m_Layer, m_Legs, m_Carrying = -1;
    private float m_Weight, m_StepWeight, m_CarryWeight;
    private double m_Rested;
    private bool m_Strikes, m_Wins;

    /// <param name="shoots">False if it strikes with its hands.</param>
    public FigureStance(Unit unit, bool shoots)
    {
        m_Unit = unit;
        m_Animator = unit.GetAnimator();
        m_Layer = m_Animator?.Layer(LAYER) ?? -1;
        m_Legs = m_Animator?.Layer(LEGS) ?? -1;
        if (!BraskUtil.IsHuman(unit) || m_Animator == null)
            return;
        m_Animator.SetBool(s_Aims, shoots);
        if (unit.GetData() is SoldierData { m_Class: not SoldierClass.Hero })
            m_Carrying = m_Animator.Layer(CARRYING);
    }

    /// <summary>Whether both feet should be on the ground.</summary>
    public bool Stands { get; private set; }

    /// <summary>Whether it holds its weapon ready.</summary>
    public bool Aims { get; private set; }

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

    /// <param name="isStepping">Whether it makes way for others, on its own legs.</param>
    /// <param name="travels">Whether it is seen to go anywhere.</param>
    public void Update(bool isStepping, bool travels)
    {
        if (m_Strikes && Time.Now > m_Rested)
            SetStrikes(false);
        bool waits = IsWaiting();
        Approach(m_Layer, ref m_Weight, m_Wins || waits);
        Approach(m_Legs, ref m_StepWeight, isStepping);
        int state = m_Animator?.Heading() ?? 0;
        bool runs = Contains(s_Running, state);
        if (m_Carrying >= 0)
            m_Animator?.SetBool(s_Runs, runs);
        Approach(m_Carrying, ref m_CarryWeight, !m_Wins && (runs || (!waits && (state == s_Idle.Value || state == s_Fidget.Value))));
        Aims = !m_Wins && (waits || state == s_Attack.Value);
        Stands = !m_Wins && !travels && !m_Unit.GetHealth().IsDead() && Contains(s_Standing, state);
    }

    private void Approach(int layer, ref float weight, bool isWanted)
    {
        float wanted = layer >= 0 && isWanted ? 1 : 0, step = SPEED * Time.Step;
        if (weight == wanted)
            return;
        weight += Math.Clamp(wanted - weight, -step * 2, step);
        m_Animator?.SetWeight(layer, weight);
    }

    private void SetStrikes(bool strikes)
    {
        m_Strikes = strikes;
        m_Animator?.SetBool(s_Strikes, strikes);
    }

    private static bool Contains(NameHash[] states, int state)
    {
        foreach (NameHash one in states)
        {
            if (one.Value == state)
                return true;
        }

        return false;
    }

    /// <summary>Whether it fights, but has nothing to do for now. Attackers stay ready while they look for their next target.</summary>
    private bool IsWaiting() =>
        m_Unit.GetCurrentAction() is null or IdleAction2 or BaseAttackAction2 { AllowTargeting: true } && !m_Unit.IsMoving()
        && (m_Unit.GetTarget() != null || m_Unit.GetTeam() == Team.Attacker) && !VictoryConditions.IsDecided();
}
