namespace Ironvale.Game;

/// <summary>One long shot at the nearest enemy, along a line from far behind the hero through a point of its body.</summary>
public sealed class SnipeSpell3 : LeaderSpell
{
    private const float RUN_UP = 50;

    public AttackInfo m_Attack = new(10);
    public Template? m_BeamFXPrefab;

    /// <summary>In the hero's own space.</summary>
    public Vector3 m_ShotFocalPoint;
    public Template? m_ProjectilePrefab;

    private Vector3 m_FXExtents = Vector3.One;

    public void TuneAtkDmg(float damage) => m_Attack.deltaHP = -damage;

    public override Vector3 GetFXExtents() => m_FXExtents;

    public override List<Unit> GetTargets(Vector3 position) => FindNearestEnemy(position);

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        if (Targets[0] is not { } target || !target.Exists() || !BraskUtil.IsValidTarget(target))
            return;

        Vector3 focus = Leader!.GetPosition() + Vector3.Transform(m_ShotFocalPoint, Leader.GetRotation());
        Vector3 direction = target.GetCenter() - focus;
        Util.Normalize(ref direction);
        Vector3 origin = focus - direction * RUN_UP;
        Quaternion rotation = Maths.Look(direction, Vector3.UnitY);
        ShowBeam(target);
        Projectile.SpawnUnitTarget(m_ProjectilePrefab, origin, rotation, Leader, target, m_Attack, null)?.SetNextTarget(TakeNextTarget);
    }

    /// <summary>From where the hero is drawn to where the target is.</summary>
    private void ShowBeam(Unit target)
    {
        Vector3 gun = Leader!.GetDrawnPosition() + Vector3.Transform(m_ShotFocalPoint, Leader.GetRotation()) * Leader.GetDrawScale();
        Vector3 way = target.GetDrawnCenter() - gun;
        m_FXExtents = new Vector3(1, 1, way.Length());
        FXManager.Spawn(m_BeamFXPrefab, gun, Maths.Look(way, Vector3.UnitY), null, autoLifetime: true, this);
    }
}
