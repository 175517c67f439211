/*
 * Watches the unit's current action in each update and starts a rush when it is approaching and
 * the interval has passed. The rush raises the move speed, sets the animator flag and swaps the
 * normal attack for the special one. It lasts until the unit does something other than approach.
 */
namespace Ironvale.Game;

/// <summary>Every few seconds, rushes at the target that its unit is approaching and arrives with the special attack.</summary>
public class BullRushPassive2 : Passive2
{
    private const float SWITCH_INTERVAL = 6;

    /// <summary>Metres a second.</summary>
    [Authored] private float m_BoostedSpeed = 6;

    /// <summary>An animator flag that is set during a rush.</summary>
    [Authored] private string m_AnimatorParameter = "";
    private SpecialAttackAction2? m_SpecialAttack;
    private AttackAction2? m_NormalAttack;
    private bool m_IsRushing;
    private float m_Timer = -1;
    private int m_SpeedScaleID;

    public void TuneRushSpeed(float speed) => m_BoostedSpeed = speed;

    public override bool IsPassiveDone() => false;

    protected override void OnInitialize()
    {
        m_SpecialAttack = m_Unit.GetAction<SpecialAttackAction2>();
        m_NormalAttack = m_Unit.GetAction<AttackAction2>();
        // Starting at the full interval lets the first approach become a rush without a wait.
        m_Timer = SWITCH_INTERVAL;
    }

    protected override void OnUpdate()
    {
        m_Timer += Time.Step;
        // The exact type is compared, so derived moves such as GuardMoveAction2 start no rush and
        // end a running one.
        bool isApproaching = m_Unit.GetCurrentAction()?.GetType() == typeof(MoveToTargetAction2);
        if (m_IsRushing && !isApproaching)
            EndRush();
        else if (!m_IsRushing && isApproaching && m_Timer > SWITCH_INTERVAL)
            BeginRush();
    }

    private void BeginRush()
    {
        m_IsRushing = true;
        // The interval counts from the start of a rush, so a rush of 4 seconds leaves about 2
        // until the next.
        m_Timer = 0;
        m_Unit.GetAnimator()?.SetBool(m_AnimatorParameter, true);
        m_SpecialAttack?.SetAllowed(true);
        // A unit without a special attack keeps its normal one, or it would arrive with neither.
        m_NormalAttack?.SetAllowed(m_SpecialAttack == null);
        // The scale is a ratio: a boosted speed of 6 on a tuned speed of 3 gives 2. The ID is kept
        // because EndRush needs it to take off this very scale.
        m_SpeedScaleID = m_Unit.GetSpeedScale().ScaleMoveSpeed(m_BoostedSpeed / GetTunableHandle().Speed, scaleAnimation: true);
    }

    private void EndRush()
    {
        m_IsRushing = false;
        m_Unit.GetAnimator()?.SetBool(m_AnimatorParameter, false);
        m_NormalAttack?.SetAllowed(true);
        m_Unit.GetSpeedScale().RemoveSpeed(m_SpeedScaleID);
    }
}
