namespace Ironvale.Game;

/// <summary>One projectile at the nearest enemy that can take its passive.</summary>
public sealed class SingleShotLeaderSpell : ShotLeaderSpell
{
    public override List<Unit> GetTargets(Vector3 position) => QueryReceptive(position, PICK_RANGE).PickTarget(position);

    protected override void OnStartLeaderSpell(bool animationFinished) => Shoot(Targets[0], animationFinished)?.SetNextTarget(TakeNextTarget);
}
