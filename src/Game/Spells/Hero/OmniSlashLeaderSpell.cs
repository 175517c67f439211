/*
 * Runs a timed series of slashes while the hero is away, starting at most one per update.
 * OnStartLeaderSpell resets the state of the cast and takes the hero off the field,
 * OnLeaderSpellUpdate searches the area and begins slashes, and OnEnd brings him back. Each Slash
 * holds its hit until its effect gives the signal, so the spell stays open until the last one is
 * done, unless the hero dies first.
 */
namespace Ironvale.Game;

/// <summary>The hero vanishes and slashes the enemies in an area in turn, always the one that it has slashed least.</summary>
public sealed class OmniSlashLeaderSpell : LeaderSpell
{
    private const float MAX_SLASH_YAW = 45;

    /// <summary>The hit lands on this effect's animation event, or else when the effect ends.</summary>
    public Template? m_SlashPrefab;
    public Template? m_TeleportFXPrefab;
    public Template? m_AOEFXPrefab;
    public float m_Radius = 5;

    /// <summary>Of each slash.</summary>
    public float m_TotalDamage = 5;
    public int m_SlashCount = 5;
    public float m_TimeBetweenSlashes = 0.5f;

    /// <summary>By unit id, over the whole battle.</summary>
    private readonly Dictionary<int, int> m_SlashHits = [];
    private readonly List<Slash> m_Slashes = [];
    private FXInstance? m_AOEFXInstance;
    private float m_Timer;
    private bool m_PlayedAnimation;
    /// <summary>
    /// Starts true so that the first update searches. Once a search finds nobody it stays false,
    /// and the cast begins no more slashes even if an enemy walks in later.
    /// </summary>
    private bool m_HasTarget;

    private bool IsSlashing => m_HasTarget && m_Slashes.Count < m_SlashCount;

    public void TuneSlashAtkRadius(float radius) => m_Radius = radius;

    public void TuneSlashAtkTotalDmg(float damage) => m_TotalDamage = damage;

    public void TuneSlashHitCount(int count) => m_SlashCount = count;

    public override Vector2 GetExtents() => new(m_Radius);

    /// <summary>Walls only where there is nothing else.</summary>
    public override List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, m_Radius);
        query.SetCanPathTo(MovementElement.Land);
        List<Unit> targets = query.Query();
        if (!targets.TrueForAll(BraskUtil.IsWall))
            targets.RemoveAll(BraskUtil.IsWall);
        return targets;
    }

    protected override bool IsSpellDone() => !IsLeaderAlive || (SpellStarted && !IsSlashing && m_Slashes.TrueForAll(static slash => slash.IsDone));

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        m_Slashes.Clear();
        m_Timer = 0;
        m_HasTarget = true;
        // Must be set before SetLeaderPresent, which reads it to decide whether the hero is
        // hidden.
        m_PlayedAnimation = animationFinished;
        SetLeaderPresent(false);
        m_AOEFXInstance = ShowAtCast(m_AOEFXPrefab, autoLifetime: true);
    }

    protected override void OnLeaderSpellUpdate()
    {
        m_Slashes.ForEach(static slash => slash.Update());
        m_Timer -= Time.Step;
        if (!IsSlashing || m_Timer > Util.EPSILON)
            return;

        List<Unit> targets = GetTargets(Transform.Position);
        m_HasTarget = targets.Count > 0;
        // Units without an entry go first, from the end of the list, so the lookup in MinBy always
        // finds its key. With no earlier hits, a steady list A, B, C and five slashes, the order
        // is C, B, A, A, B.
        if (m_HasTarget)
            BeginSlash(targets.FindLast(unit => !m_SlashHits.ContainsKey(unit.GetID())) ?? targets.MinBy(unit => m_SlashHits[unit.GetID()])!);
    }

    protected override void OnEnd()
    {
        if (!SpellStarted)
            return;

        SetLeaderPresent(true);
        m_AOEFXInstance?.Stop(kill: false);
    }

    private void SetLeaderPresent(bool isPresent)
    {
        if (!Leader.Exists())
            return;

        FXManager.Spawn(m_TeleportFXPrefab, Leader.GetRootTransform(), child: false, autoLifetime: true, Leader);
        // Without the cast animation he was not hidden, so only the effect is shown, both on
        // leaving and on returning.
        if (!m_PlayedAnimation)
            return;

        Util.SetVisible(Leader.Object, isPresent);
        Leader.GetUI()?.SetVisible(isPresent);
        Leader.GetTargetable().SetTargetable(isPresent);
    }

    private void BeginSlash(Unit target)
    {
        m_SlashHits[target.GetID()] = m_SlashHits.GetValueOrDefault(target.GetID()) + 1;
        Quaternion rotation = Maths.Euler(0, Rng.Shared.Float(-MAX_SLASH_YAW, MAX_SLASH_YAW), 0)
            * Util.XZLookRotation(Transform.Position - target.GetRootPosition());
        // On the edge of the target's hit box, on the side facing the spell's position, give or
        // take the random yaw.
        Vector3 position = target.GetRootPosition() + Vector3.Transform(Vector3.UnitZ, rotation) * target.GetHitBoxRadius();
        FXInstance? effect = FXManager.Spawn(m_SlashPrefab, position, rotation, null, autoLifetime: true);
        m_Slashes.Add(new Slash(effect, new Hit(Leader, target, new AttackInfo(m_TotalDamage))));
        // Added rather than assigned, so a frame's overshoot shortens the next wait and the rhythm
        // does not drift.
        m_Timer += m_TimeBetweenSlashes;
    }

    private sealed class Slash
    {
        private readonly FXInstance? m_SlashInstance;
        private readonly Hit m_Hit;

        public Slash(FXInstance? effect, Hit hit)
        {
            m_SlashInstance = effect;
            m_Hit = hit;
            effect?.GetFXInterface<FXAnimatorController>()?.AddAnimationAction(SlashAttack);
        }

        public bool IsDone { get; private set; }

        public void Update()
        {
            // A missing effect counts as ended, so its hit lands on the next update instead of
            // holding the spell open.
            if (m_SlashInstance?.IsActive() != true)
                SlashAttack();
        }

        private void SlashAttack()
        {
            if (!IsDone && m_Hit.taker is { } target && BraskUtil.IsValidTarget(target))
                HitManager.ApplyHit(m_Hit);
            // Set even when the target is no longer valid, or IsSpellDone would wait forever. It
            // also stops a second hit when the effect ends after its event.
            IsDone = true;
        }
    }
}
