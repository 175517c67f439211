namespace Ironvale.Game;

/// <summary>The hero fires harmless projectiles that carry a passive.</summary>
public abstract class ShotLeaderSpell : LeaderSpell
{
    public TunablePassiveReference m_Passive2 = new();
    public Template? m_ProjectilePrefab;

    /// <summary>A joint of the hero's model.</summary>
    public string m_LocatorName = "";

    protected override void OnInit() => m_Passive2.Instantiate(GetTunableHandle());

    /// <summary>The enemies that can take the passive.</summary>
    protected UnitQuery QueryReceptive(Vector3 position, float radius)
    {
        UnitQuery query = QueryArea(position, radius);
        if (m_Passive2.Instance is { } passive)
            query.AddProcess(passive);
        return query;
    }

    /// <param name="animationFinished">Without the cast animation the joint may point anywhere, so the shot leaves the hero's centre.</param>
    protected Projectile? Shoot(Unit target, bool animationFinished)
    {
        if (!target.Exists())
            return null;

        Transform? locator = animationFinished ? Leader!.FindJoint(m_LocatorName) : null;
        Vector3 origin = locator?.Position ?? Leader!.GetCenter();
        var attack = new AttackInfo(0) { onHitPassive2 = m_Passive2.Instance };
        Quaternion rotation = Maths.Look(target.GetCenter() - origin, Vector3.UnitY);
        return Projectile.SpawnUnitTarget(m_ProjectilePrefab, origin, rotation, Leader, target, attack, null);
    }
}
