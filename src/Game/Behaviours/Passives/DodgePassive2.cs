/*
 * Rolls for each damaging hit in OnPreHit, and a success marks the hit as a miss and opens a
 * window in which further hits miss without a roll. OnUpdate counts that window down and closes
 * it, after which hits are rolled for again.
 */
namespace Ironvale.Game;

/// <summary>Turns a share of the hits on its unit into misses, and all hits for a moment after each of them.</summary>
public class DodgePassive2 : Passive2, IPreHitReciever
{
    private const float EFFECT_SECONDS = 2;

    public int t_GuaranteedDodges = 1;
    public int t_PotentialSuccesses = 1;
    public int t_NumberAttempts = 1;
    public float t_InvulnerableDuration = 1;

    private readonly NormalizedProbabilityRoller m_DodgeRoll = new();
    [Authored] private Template? m_DodgeFX;
    [Authored] private PreHitPriority m_HitPriority = PreHitPriority.Dodge;
    private bool m_IsDodging;
    private float m_Timer;

    public PreHitPriority HitPriority => m_HitPriority;

    public override bool IsPassiveDone() => false;

    /// <summary>
    /// The order of the tests matters: while the window is open the roll is skipped, so those hits
    /// don't use up attempts of m_DodgeRoll.
    /// </summary>
    public void OnPreHit(Hit hit)
    {
        // Heals are never dodged.
        if (hit.info.deltaHP > 0 || (!m_IsDodging && !m_DodgeRoll.Roll()))
            return;

        m_IsDodging = true;
        hit.AddResult(HitResult.Miss);
        // The effect appears one unit above the top of the unit's extents.
        var overhead = new Vector3(0, m_Unit.GetExtents().Y + 1, 0);
        if (FXManager.Spawn(m_DodgeFX, m_Unit.GetRootTransform(), overhead, Quaternion.Identity, autoLifetime: false) is { } effect)
            FXManager.SetDuration(effect, EFFECT_SECONDS, killOnEnd: false);
    }

    protected override void OnInitialize()
    {
        m_Timer = t_InvulnerableDuration;
        m_DodgeRoll.SetProbability(t_PotentialSuccesses, t_NumberAttempts, t_GuaranteedDodges);
    }

    protected override void OnUpdate()
    {
        if (!m_IsDodging)
            return;

        // Later misses don't set the timer back. With a window of 1 second, a hit at 0.9 seconds
        // misses too, but the window still closes at 1.
        m_Timer -= Time.Step;
        if (m_Timer <= 0)
        {
            m_IsDodging = false;
            // Refilled here so that the next dodge starts with a full window.
            m_Timer = t_InvulnerableDuration;
        }
    }
}
