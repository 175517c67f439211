namespace Ironvale.Game;

/// <summary>An animated action that puts units of one card onto the battlefield.</summary>
public abstract class BaseSpawnAction : AnimatorAction2, ISummoningAction
{
    private const float GLOW_PULSE = 0.8f;

    /// <summary>Seconds. Looking for ground near every boat in every frame would take longer than the rest of the battle.</summary>
    private const double LOOKOUT_INTERVAL = 0.5;

    private static readonly Color s_Glow = new(0.01f, 0.5f, 0.01f, 0.5f);

    [Authored] protected UnitID m_UnitID = new();

    /// <summary>Those it has sent out. The fallen stay until they are replaced.</summary>
    protected Unit?[] m_Units = [];

    private double m_NextLookout;
    private double m_NextCall;

    protected virtual float AttackRange => GetTunableHandle().AtkRng;

    public void TuneSpawnUnitID(string name) => m_UnitID.SetName(name);

    public virtual int[] GetDependencies() => [m_UnitID.GetID()];

    /// <summary>
    /// Whoever sees nobody to fight defends the owner: its last fight may have ended on the other side. Whom it sees it chooses by itself, or it
    /// might attack a wall.
    /// </summary>
    public override void Update()
    {
        if (Time.Now < m_NextCall)
            return;
        m_NextCall = Time.Now + LOOKOUT_INTERVAL;
        if (!m_Units.Any(IsFree) || FindOpponent() is not { } opponent)
            return;
        foreach (Unit? unit in m_Units.Where(IsFree))
        {
            if (unit?.GetTargeting() is { } targeting && targeting.AutoTarget() == null && !targeting.IsBlackListed(opponent))
                targeting.SetTarget(opponent);
        }
    }

    protected Unit? Spawn(Vector3 position, Quaternion rotation, int squad = Unit.NO_SQUAD) =>
        m_Unit.SpawnAlly(m_UnitID, position, rotation, squad);

    /// <summary>The position of the named joint, or else the point just in front of the owner.</summary>
    protected Vector3 FindExit(string locator) =>
        Util.FindInTransformChildren(m_Transform, locator)?.Position ?? m_Transform.Position + m_Transform.Forward * m_Unit.GetData().m_GridRadius;

    /// <summary>
    /// Whether the spawned card could attack anybody in the owner's range. The target may be a flyer, which must not keep a crew on foot inside.
    /// </summary>
    protected bool IsWorthSpawningFor(Unit? target)
    {
        if (!target.Exists() || Time.Now < m_NextLookout)
            return false;
        if (FindOpponent() != null)
            return true;
        m_NextLookout = Time.Now + LOOKOUT_INTERVAL;
        return false;
    }

    /// <summary>
    /// Lets a guard look for targets at least as far as its building does, and begin with one that it can't see from the other side of it.
    /// </summary>
    protected void Alert(Unit guard)
    {
        if (guard.GetTargeting() is not { } targeting)
            return;

        // While the owner is being set up, its engage distance may not include this action yet.
        float reach = Math.Min(m_Unit.GetEngageDistance(), AttackRange);
        targeting.m_PerceptionRadius = Math.Max(targeting.m_PerceptionRadius, m_Unit.GetHitBoxRadius() + reach);
        targeting.SetTarget(FindOpponent());
    }

    /// <summary>Where the next unit will wait for enemies, if it has a place of its own.</summary>
    protected virtual Transform? ChoosePost() => null;

    protected void StartGlow() => ShaderAnimationBehaviour.UnPower(GetObject(), Color.White, s_Glow, overrideAlpha: false, GLOW_PULSE);

    protected void StopGlow() => ShaderAnimationBehaviour.Power(GetObject());

    private bool IsFree(Unit? unit) => unit.Exists() && !unit.GetHealth().IsDead() && unit.GetTeam() == m_Unit.GetTeam()
        && !(unit.GetTargeting()?.GetTarget() is { } target && BraskUtil.IsValidTarget(target));

    private Unit? FindOpponent()
    {
        if (SoldierDB.Get(m_UnitID.GetID()) is not { } card)
            return null;
        Transform? post = ChoosePost();
        UnitQuery query = QueryEnemies();
        query.SetRange(AttackRange, m_Unit);
        query.SetTargetType(card.m_TargetType);
        return query.Query().Find(enemy => CanComeIntoRange(card, post, enemy));
    }

    /// <summary>For a boat farther out, a crew on the shore would only be a target.</summary>
    private bool CanComeIntoRange(SoldierData card, Transform? post, Unit enemy)
    {
        float radius = UnitLoader.Get()!.GetExtents(card.m_ID).X;
        return BraskUtil.CanPathToElement(card.m_DeployElement, enemy.GetCurrentElement())
            || (post != null && BraskUtil.UnitInRange(post.Position, enemy, radius + card.m_AtkRng))
            || CombatDestinationFind.FindGroundInRange(
                m_Unit.GetPosition(), radius, card.m_DeployElement, enemy, card.m_AtkRng, arc: 90, out _);
    }
}
