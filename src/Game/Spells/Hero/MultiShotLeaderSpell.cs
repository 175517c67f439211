namespace Ironvale.Game;

/// <summary>One projectile at every enemy in an area that can take its passive.</summary>
public sealed class MultiShotLeaderSpell : ShotLeaderSpell
{
    public float m_Radius = 10;
    public Template? m_AOEFXPrefab;

    public override Vector2 GetExtents() => new(m_Radius);

    public override List<Unit> GetTargets(Vector3 position) => QueryReceptive(position, m_Radius).Query();

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        ShowFacingAway(m_AOEFXPrefab, autoLifetime: true);
        foreach (Unit target in GetTargets(Transform.Position).ToArray())
            Shoot(target, animationFinished);
    }
}
