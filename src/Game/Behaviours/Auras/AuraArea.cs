namespace Ironvale.Game;

/// <summary>The circle in which an aura or pulse reaches units: it follows its owner's body, or stays where it was placed.</summary>
internal readonly struct AuraArea(Unit owner, float range, Vector3? fixedPosition)
{
    private float Radius => fixedPosition == null ? range + owner.GetHitBoxRadius() : range;

    public FXInstance? ShowRing(Template? prefab)
    {
        FXInstance? ring = FXManager.Spawn(prefab, owner.GetRootTransform(), child: fixedPosition == null, autoLifetime: false);
        if (ring != null)
            FXScaleBehaviour.ForceScale(ring.GetTransform(), Radius);
        return ring;
    }

    /// <param name="isGlobal">Ignores the circle.</param>
    public UnitQuery Query(bool ownTeam, bool isGlobal = false)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(ownTeam ? owner.GetTeam() : BraskUtil.GetEnemyTeam(owner.GetTeam()));
        if (!isGlobal)
            query.SetRange(Radius, fixedPosition ?? owner.GetRootPosition());
        return query;
    }
}
