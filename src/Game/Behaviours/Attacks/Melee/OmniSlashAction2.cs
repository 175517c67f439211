/*
 * Steps through a cycle in OnUpdate: dash past the current target, wait out m_SlashTimer, strike,
 * go on to the next, and at last dash home. OnBegin collects the targets once and stores the
 * starting pose; OnEnd puts the unit back there, even from the middle of a dash. m_SlashCount both
 * chooses the target and ends the series.
 */
namespace Ironvale.Game;

/// <summary>The unit dashes from enemy to enemy, strikes each and returns; it cannot be targeted meanwhile.</summary>
public sealed class OmniSlashAction2 : Action2
{
    /// <summary>How far behind its target a dash ends.</summary>
    private const float OVERSHOOT = 0.5f;

    private readonly List<Unit> m_Targets = new(10);

    [Authored] private float m_Damage = 50;

    /// <summary>Strikes after the first one.</summary>
    [Authored] private int m_Slashes = 5;
    [Authored] private float m_Radius = 10;
    [Authored] private float m_Speed = 10;
    [Authored, AnimatorState] private string m_SlashStateName = "";

    /// <summary>Seconds from arriving at a target to striking it.</summary>
    [Authored] private float m_SlashTime = 0.5f;
    [Authored] private Template? m_HitEffectPrefab;

    private Quaternion m_OrigRotation = Quaternion.Identity;
    private Vector3 m_Origin;
    /// <summary>
    /// Where the current dash started. It stays fixed on the way, because a direction taken from
    /// the moving unit would flip once it passed the target.
    /// </summary>
    private Vector3 m_LastPos;
    private float m_SlashTimer = -1;
    private int m_SlashCount;
    private bool m_Done;

    public override Priority ActionPriority => Priority.Spell;

    public void SetUp(float radius, float damage, int slashes)
    {
        m_Radius = radius;
        m_Damage = damage;
        m_Slashes = slashes;
    }

    public override bool CanDoAction(Unit? target) => QueryTargets().Exists() != null;

    public override bool IsActionDone() => m_Done;

    protected override void OnBegin()
    {
        m_Unit.GetTargetable().SetTargetable(false);
        m_OrigRotation = m_Transform.Rotation;
        m_Origin = m_LastPos = m_Transform.Position;
        m_SlashCount = 0;
        m_SlashTimer = -1;
        m_Targets.Clear();
        QueryTargets().Query(m_Targets);
        m_Done = m_Targets.Count == 0;
    }

    /// <summary>
    /// Removing a unit shifts the indexes, so GetOmniTarget may name somebody farther off;
    /// resetting the timer makes the unit dash there before it strikes.
    /// </summary>
    protected override void OnUpdate()
    {
        if (m_Done)
            return;

        // Whoever has fallen or changed sides leaves his cuts to the others.
        if (m_Targets.RemoveAll(target => !IsLivingEnemy(target)) > 0)
            m_SlashTimer = -1;
        // The count starts at 0 and must exceed m_Slashes, so 5 allows six strikes before the way
        // home.
        if (m_Targets.Count == 0 || m_SlashCount > m_Slashes)
            m_Done = UpdateDash(m_Origin);
        else if (m_SlashTimer > 0)
            UpdateStrike(GetOmniTarget());
        else if (UpdateDash(GetTargetPos(GetOmniTarget())))
            BeginStrike(GetOmniTarget());
    }

    protected override void OnEnd()
    {
        m_Transform.Position = m_Origin;
        m_Transform.Rotation = m_OrigRotation;
        m_Unit.GetTargetable().SetTargetable(true);
    }

    private UnitQuery QueryTargets()
    {
        UnitQuery query = QueryEnemies();
        query.SetRange(m_Radius, m_Unit.GetPosition());
        query.IsHumanoid();
        return query;
    }

    /// <summary>
    /// Goes round the list: three targets are struck in the order 0, 1, 2, 0. The list must not be
    /// empty, which OnUpdate tests first.
    /// </summary>
    private Unit GetOmniTarget() => m_Targets[m_SlashCount % m_Targets.Count];

    /// <summary>
    /// From a last position at z = 0 to a target at z = 4, with hit box radii of 0.5 each, the dash
    /// ends at z = 5.5. A lone target is thus crossed back and forth.
    /// </summary>
    private Vector3 GetTargetPos(Unit target)
    {
        Vector3 direction = target.GetPosition() - m_LastPos;
        Util.Normalize(ref direction);
        return target.GetPosition() + direction * (target.GetHitBoxRadius() + m_Unit.GetHitBoxRadius() + OVERSHOOT);
    }

    /// <returns>True on arrival.</returns>
    private bool UpdateDash(Vector3 point)
    {
        Face(point);
        m_Transform.Position = Maths.MoveTowards(m_Transform.Position, point, m_Speed * Time.Step);
        return Util.VectorEquals(m_Transform.Position, point);
    }

    private void BeginStrike(Unit target)
    {
        // A slash time of 0 would leave the timer at 0, and OnUpdate would dash again instead of
        // striking.
        m_SlashTimer = Math.Max(m_SlashTime, Util.EPSILON);
        m_Animator?.Set(m_SlashStateName);
        Face(target.GetPosition());
        m_LastPos = m_Transform.Position;
    }

    private void UpdateStrike(Unit target)
    {
        m_SlashTimer -= Time.Step;
        if (m_SlashTimer > 0)
            return;
        HitManager.ApplyHit(new Hit(m_Unit, target, new AttackInfo(m_Damage, heal: false)));
        m_SlashCount++;
        m_Animator?.Set(m_StateHash);
        FXManager.Spawn(m_HitEffectPrefab, target.GetCenter(), target.GetRootRotation(), target.GetRootTransform(), autoLifetime: true);
    }

    private void Face(Vector3 point) => m_Transform.Rotation = Maths.Look(point - m_Transform.Position, Vector3.UnitY);
}
