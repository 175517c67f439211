namespace Ironvale.Game;

/// <summary>
/// Keeps the thick of the attack in view, and leaves the view to the player for a while after each touch. It rests once the battle is
/// decided: the fall of the headquarters and the winners have views of their own.
/// </summary>
public sealed class AttackCamera : Behaviour
{
    /// <summary>A unit with an enemy this near counts as much as several that have nothing to do, and its enemy nearly as much.</summary>
    private const float ENGAGED_RANGE = 15, ENGAGED_WEIGHT = 4, TARGET_WEIGHT = 2;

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
            if (unit?.GetTeam() == Team.Attacker && !unit.GetHealth().IsDead())
                Add(unit);
        }

        TopDownCameraManager.Follow(m_Fight);
    }

    private void Add(Unit unit)
    {
        bool isEngaged = unit.GetCurrentAction()?.GetTarget() is { } target
            && BraskUtil.IsEnemy(unit, target)
            && BraskUtil.UnitsInRange(unit, target, ENGAGED_RANGE);
        m_Fight.Add((unit.GetPosition(), isEngaged ? ENGAGED_WEIGHT : 1));
        if (isEngaged)
            m_Fight.Add((unit.GetCurrentAction()!.GetTarget()!.GetPosition(), TARGET_WEIGHT));
    }
}
