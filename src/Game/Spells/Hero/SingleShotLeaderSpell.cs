namespace Ironvale.Game;

/// <summary>One projectile at the nearest enemy that can take its passive.</summary>
public sealed class SingleShotLeaderSpell : ShotLeaderSpell
{
    public override List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, PICK_RANGE);
        if (m_Passive2.Instance is { } passive)
            query.AddProcess(passive);
        return query.PickTarget(position);
    }

    protected override void OnStartLeaderSpell(bool animationFinished) => Shoot(Targets[0], animationFinished)?.SetNextTarget(TakeNextTarget);
}
