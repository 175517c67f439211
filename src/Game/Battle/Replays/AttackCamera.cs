namespace Ironvale.Game;

/// <summary>
/// Keeps the thick of the attack in view, and leaves the view to the player for a while after each touch. It rests once the battle is
/// decided: the fall of the headquarters and the winners have views of their own.
/// </summary>
public sealed class AttackCamera : Behaviour
{
    /// <summary>
    /// A unit with an enemy this near counts as much as several that have nothing to do. So does its enemy, but a building only half, and
    /// so does a defender that nobody fights.
    /// </summary>
    private const float ENGAGED_RANGE = 15, ENGAGED_WEIGHT = 4, HALF_WEIGHT = 2;

    /// <summary>From the middle of a building to its lowest corner in the view, for each metre of its diagonal.</summary>
    private const float NEAR_CORNER = .75f;

    private const float PLAYER_SECONDS = 5, SECONDS_BETWEEN = .5f;

    private readonly List<(Vector3 Place, float Weight)> m_Fight = [];
    private float m_Pause;

    protected override void EachFrame()
    {
        m_Pause -= Time.RealStep;
        if (m_Pause > 0 || TopDownCameraManager.Get() is not { } camera || UnitManager.Get() is not { } units)
            return;
        m_Pause = SECONDS_BETWEEN;
        if (HeadquartersFall.Find() != null || VictoryConditions.IsDecided() || camera.SecondsSinceInput < PLAYER_SECONDS)
            return;
        m_Fight.Clear();
        foreach (Unit? unit in units.GetUnitList())
        {
            if (unit == null || unit.GetHealth().IsDead())
                continue;
            if (unit.GetTeam() == Team.Attacker)
                Add(unit);
            else if (unit is SoldierUnit && FindOpponent(unit) != null)
                m_Fight.Add((unit.GetPosition(), HALF_WEIGHT));
        }

        TopDownCameraManager.Follow(m_Fight);
    }

    private static Unit? FindOpponent(Unit unit) =>
        unit.GetCurrentAction()?.GetTarget() is { } target && BraskUtil.IsEnemy(unit, target) && BraskUtil.UnitsInRange(unit, target, ENGAGED_RANGE)
            ? target
            : null;

    /// <summary>Above its lowest point in the view, all of a building is seen.</summary>
    private static Vector3 GetFoot(Unit target) => target is BuildingUnit building
        ? building.GetPosition() + GameView.TowardsCamera * (building.GetDimensions().Length() * NEAR_CORNER)
        : target.GetPosition();

    private void Add(Unit unit)
    {
        Unit? opponent = FindOpponent(unit);
        m_Fight.Add((unit.GetPosition(), opponent != null ? ENGAGED_WEIGHT : 1));
        if (opponent != null)
            m_Fight.Add((GetFoot(opponent), opponent is BuildingUnit ? HALF_WEIGHT : ENGAGED_WEIGHT));
    }
}
