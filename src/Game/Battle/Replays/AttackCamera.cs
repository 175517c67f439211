using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// Keeps the view on the thick of the attack, and leaves it to the player for a while after each touch. It rests once the battle is decided:
/// the fall of the headquarters and the winners have views of their own.
/// </summary>
public sealed class AttackCamera : Behaviour
{
    /// <summary>The camera rests until the attack has moved this far, because a pan suppresses shakes.</summary>
    private const float SLACK = 4;

    /// <summary>Attackers this close to each other belong to one attack.</summary>
    private const float GROUP_RADIUS = 10;

    /// <summary>A unit with an enemy this near counts as much as several that have nothing to do.</summary>
    private const float ENGAGED_RANGE = 15, ENGAGED_WEIGHT = 4;

    /// <summary>Above the middle of the free view, as the cards hide who follows.</summary>
    private const float HEIGHT = .58f;

    private const float PLAYER_SECONDS = 5, SECONDS_BETWEEN = .5f, PAN_SPEED = 3;

    private readonly List<(Vector3 Position, float Weight)> m_Attackers = [];
    private Vector3? m_Focus;
    private float m_Pause;

    /// <summary>The view may have moved away in the meantime.</summary>
    protected override void WhenEnabled() => m_Focus = null;

    protected override void EachFrame()
    {
        m_Pause -= Time.RealStep;
        if (m_Pause > 0 || TopDownCameraManager.Get() is not { } camera || UnitManager.Get() is not { } units)
            return;
        m_Pause = SECONDS_BETWEEN;
        if (HeadquartersFall.Find() != null || VictoryConditions.Get() is { Ending: not BattleEnding.None })
            return;
        if (camera.SecondsSinceInput < PLAYER_SECONDS)
        {
            m_Focus = null;
            return;
        }

        FindAttackers(units);
        if (FindThick() is not { } thick || (m_Focus is { } focus && Util.DistanceXZ(thick, focus) < SLACK))
            return;
        m_Focus = thick;
        TopDownCameraManager.Pan(thick, PAN_SPEED, HEIGHT);
    }

    private void FindAttackers(UnitManager units)
    {
        m_Attackers.Clear();
        foreach (Unit? unit in units.GetUnitList())
        {
            if (unit?.GetTeam() == Team.Attacker && !unit.GetHealth().IsDead())
                m_Attackers.Add(Weigh(unit));
        }
    }

    /// <returns>For a unit that fights, the point between it and its enemy.</returns>
    private static (Vector3 Position, float Weight) Weigh(Unit unit)
    {
        Vector3 position = unit.GetPosition() with { Y = 0 };
        if (unit.GetCurrentAction()?.GetTarget() is not { } target
            || !BraskUtil.IsEnemy(unit, target)
            || !BraskUtil.UnitsInRange(unit, target, ENGAGED_RANGE))
            return (position, 1);
        Vector3 enemy = target.GetPosition() with { Y = 0 };
        return ((position + enemy) / 2, ENGAGED_WEIGHT);
    }

    /// <returns>The middle of the largest group, or of the one in view if it is as large; null while nobody attacks.</returns>
    private Vector3? FindThick()
    {
        Vector3? best = null;
        float most = 0;
        if (m_Focus is { } focus)
            Consider(focus);
        foreach ((Vector3 attacker, _) in m_Attackers)
            Consider(attacker);
        return best;

        void Consider(Vector3 centre)
        {
            Vector3 sum = Vector3.Zero;
            float weight = 0;
            foreach ((Vector3 attacker, float share) in m_Attackers)
            {
                if (Util.DistanceXZ(centre, attacker) <= GROUP_RADIUS)
                {
                    sum += attacker * share;
                    weight += share;
                }
            }

            if (weight > most)
            {
                best = sum / weight;
                most = weight;
            }
        }
    }
}
