namespace Ironvale.Game;

/// <summary>The hero walks to a point and draws the fire of the enemies around it.</summary>
public sealed class TauntSpell : HeroMoveSpell
{
    /// <summary>Among vehicles or in a crowd there is no room nearer to the point. His notice carries farther than this.</summary>
    private const int REACHED_RADIUS = 5;

    public float t_ActionRadius = 5;
    public float t_TauntDuration = 10;

    public List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, t_ActionRadius);
        if (Leader?.GetAction<TauntAction2>()?.m_TauntPassive.Instance is { } taunted)
            query.AddProcess(taunted);
        return query.Query();
    }

    public override bool IsWastedAt(Vector3 position) => GetTargets(position).Count == 0;

    protected override bool OnBegin()
    {
        if (!SnapToDropZone(GetUnitID()) || IsWasted() || Leader?.GetAction<TauntAction2>() is not { } taunt
            || !SnapToPath(Leader))
            return false;

        taunt.t_TauntRadius = t_ActionRadius;
        (taunt.m_TauntPassive.Instance as TauntedPassive2)?.m_Duration = t_TauntDuration;

        // Only a passive of the hero's own can be started, so the one for the walk is pushed first.
        Passive2? walk = Leader.PushPassive(taunt.m_MovePassive.Instance);
        Leader.GetAction<GoToAction2>()?.Reset();
        GoToAction2.GoTo(Leader, Transform.Position, REACHED_RADIUS, actionOnEnd: taunt, passiveDuring: walk);
        return true;
    }

    /// <summary>
    /// Before a closed wall he serves his notice where the wall stops him. The moved point is recorded, so a replay needs no test.
    /// </summary>
    /// <returns>False when it would reach nobody from there.</returns>
    private bool SnapToPath(Unit hero)
    {
        Vector2 place = Util.Vector3To2(Transform.Position);
        if (Modes.InReplay || hero.GetPathing() is not { } pathing || pathing.CanReach(place))
            return true;
        if (!CombatDestinationFind.RequestCombatMove(hero, place, 0, t_ActionRadius, nearToFar: true, out Vector2 spot) || !pathing.CanReach(spot))
            return false;
        Transform.Position = Util.Vector2To3(spot, Transform.Position.Y);
        return !IsWasted();
    }
}
