namespace Ironvale.Game;

/// <summary>The hero fires along a line towards the cast point, through everything on it.</summary>
public sealed class LeaderLineSpell : HeroOrderSpell, ISpellTargeting
{
    /// <summary>The shot is a little wider than its marker, so that whatever was highlighted is hit.</summary>
    private const float EXTRA_RADIUS = 0.1f;

    public float m_Length = 10;
    public float m_Width = 1;

    public override Vector2 GetExtents() => new(m_Width, m_Length);

    public List<Unit> GetTargets(Vector3 position)
    {
        if (Leader is not { } leader)
            return [];

        UnitQuery query = UnitManager.GetQuery();
        query.SetEnemy(GetTeam());
        query.ValidTarget();
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.SetCapsule(leader.GetRootPosition(), Direction(leader.GetRootPosition(), position), m_Length, m_Width / 2);
        return query.Query();
    }

    protected override bool OnBegin() => !IsWasted() && Give<StraightShotAction2>(shot =>
        shot.SetTarget(Direction(shot.GetUnit().GetPosition(), Transform.Position) * m_Length, m_Width / 2 + EXTRA_RADIUS));

    private static Vector3 Direction(Vector3 from, Vector3 to)
    {
        Vector3 direction = to - from;
        Util.NormalizeXZ(ref direction);
        return direction;
    }
}
