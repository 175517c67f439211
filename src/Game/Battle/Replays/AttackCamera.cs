using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Keeps the thick of the attack in view, turns to each crew that lands, and leaves the view to the player for a while after each touch. It
/// rests once the battle is decided: the fall of the headquarters and the winners have views of their own.
/// </summary>
public sealed class AttackCamera : Behaviour
{
    /// <summary>
    /// A unit with an enemy this near counts as much as two that have nothing to do. So does its enemy. The player's hero counts as much as a squad.
    /// </summary>
    private const float ENGAGED_RANGE = 22, ENGAGED_WEIGHT = 4, HALF_WEIGHT = 2, HERO_FACTOR = 4;

    /// <summary>Metres from the top of a hat to that of the bar above it.</summary>
    private const float BAR = 1.3f;

    private const float PLAYER_SECONDS = 5, SECONDS_BETWEEN = .5f;

    /// <summary>How long the view stays with a beaten crew.</summary>
    private const float FAREWELL_SECONDS = 2;

    /// <summary>
    /// How long after the first landing the view moves only as far as the base that it shows stays in sight, and what the headquarters counts then.
    /// </summary>
    private const float OVERVIEW_SECONDS = 3.5f, HEADQUARTERS_WEIGHT = 12;

    /// <summary>What an attacker counts in that time, or a large base would push the landing under a panel.</summary>
    private const float LANDED_WEIGHT = 12;

    /// <summary>How long those who land later count more than those who fight, and what each of them counts.</summary>
    private const float LANDING_SECONDS = 2, LANDING_WEIGHT = 8;

    /// <summary>What the building counts that is marked as the target of most attackers, and the gun that is beating a squad.</summary>
    private const float TARGET_WEIGHT = 10;

    /// <summary>What a gun counts that fires at attackers: players want to see who hurts their squads.</summary>
    private const float FIRING_WEIGHT = 5;

    /// <summary>How much worse it is to cover or cut off defenders who fight than others: the view rather goes farther away.</summary>
    private const float FOE_HIDING_COST = 5;

    /// <summary>For so long, a defender counts as fighting after the last blow. Else the view would drop whoever has just beaten a squad.</summary>
    private const float FIGHTING_SECONDS = 2;

    /// <summary>The pace, as a multiple of the usual one, towards a hero, and those who have landed, out of sight or under the cards.</summary>
    private const float LANDING_PACE = 1.8f;

    /// <summary>Until units that were created in this frame are in the battle.</summary>
    private const float SECONDS_TO_LAND = .05f;

    /// <summary>What the headquarters counts later, at least and as a fraction of all others.</summary>
    private const float LEAST_HEADQUARTERS_WEIGHT = 18, HEADQUARTERS_SHARE = 1;

    /// <summary>How bad it is to cover or cut them off, compared with others: they are better above the cards than between them.</summary>
    private const float HEADQUARTERS_HIDING_COST = .2f;

    /// <summary>The fraction of its usual pace at which the view sets off, and after how many seconds it is as fast as usual.</summary>
    private const float FIRST_PACE = .7f, SECONDS_TO_FULL_PACE = 4;

    /// <summary>What a gun counts that nobody attacks, and a defender who is idle.</summary>
    private const float GUARD_WEIGHT = 2;

    /// <summary>What every other building counts.</summary>
    private const float SCENERY_WEIGHT = .35f;

    /// <summary>What all attackers count together, at least: the fewer are left, the less may the view lose one of them.</summary>
    private const float LEAST_ARMY_WEIGHT = 100;

    /// <summary>How much worse it is to cover or cut off one of them than anybody else.</summary>
    private const float ARMY_HIDING_COST = 9;

    /// <summary>As a multiple of what all their opponents count.</summary>
    private const float LEAST_ARMY_SHARE = 3;

    /// <summary>
    /// What the ground counts where the next squad can land while the HUD calls for it, as a fraction of all others, and within how many metres
    /// from the fight wide ground is better than near ground.
    /// </summary>
    private const float GROUND_SHARE = .3f, NEAR_GROUND = 30;

    private readonly List<FollowedFigure> m_Army = [], m_Fight = [], m_Scenery = [];

    /// <summary>The attackers who have just landed, and when each of them did.</summary>
    private readonly Dictionary<Unit, double> m_Landed = [];

    /// <summary>The defenders whom attackers fight. Each counts only once, or one who is fought by many would push squads under the cards.</summary>
    private readonly HashSet<Unit> m_Opponents = [];

    /// <summary>The defenders who fight attackers or have just done so, and when each of them last did.</summary>
    private readonly Dictionary<Unit, double> m_Strikers = [];
    private float m_Pause;
    private float m_Farewell;
    private float m_SinceLanding;
    private bool m_IsHeroHidden;

    /// <summary>The corners of the ground where the next squad can land, while the HUD calls for it.</summary>
    private Vector3[]? m_LandingGround;

    /// <summary>The middle of the attackers, where most of them fight.</summary>
    private Vector3 m_Heart;

    private bool IsOverview => m_SinceLanding < OVERVIEW_SECONDS;

    protected override void WhenEnabled() => UnitManager.OnSpawnSquad += WatchLanding;

    protected override void WhenDisabled() => UnitManager.OnSpawnSquad -= WatchLanding;

    protected override void EachFrame()
    {
        m_Pause -= Time.RealStep;
        if (m_Pause > 0 || TopDownCameraManager.Get() is not { } camera || UnitManager.Get() is not { } units)
            return;
        m_Pause = SECONDS_BETWEEN;
        Forget(m_Landed, LANDING_SECONDS);
        Forget(m_Strikers, FIGHTING_SECONDS);
        if (HeadquartersFall.Find() != null || VictoryConditions.IsDecided())
            return;
        Vector3 ahead = FindFight(units, out bool isFought);
        if (isFought && m_SinceLanding == 0)
            TopDownCameraManager.PreferLand(Shore.IsPointOnLand);
        if (isFought || m_SinceLanding > 0)
            m_SinceLanding += SECONDS_BETWEEN;
        if (camera.SecondsSinceInput < PLAYER_SECONDS)
            return;
        m_Farewell = isFought ? FAREWELL_SECONDS : m_Farewell - SECONDS_BETWEEN;
        if (IsOverview && m_Army.TrueForAll(static figure => TopDownCameraManager.IsInFreeView(figure.Foot)))
            return;
        if (isFought)
            TopDownCameraManager.Follow(m_Fight, IsOverview ? null : m_Heart, ahead, m_Scenery, BarCover.FindPanels(), GetPace());
        else if (m_Farewell < 0)
            TopDownCameraManager.StopToFollow();
    }

    private void WatchLanding(Unit unit)
    {
        if (unit.GetTeam() != Team.Attacker)
            return;
        m_Landed[unit] = Time.Now;
        m_Pause = MathF.Min(m_Pause, SECONDS_TO_LAND);
    }

    private static void Forget(Dictionary<Unit, double> times, float seconds)
    {
        foreach ((Unit unit, double time) in times)
        {
            if (Time.Now - time >= seconds)
                times.Remove(unit);
        }
    }

    private float GetPace() => m_IsHeroHidden ? LANDING_PACE
        : float.Lerp(FIRST_PACE, 1, Maths.Clamp01((m_SinceLanding - OVERVIEW_SECONDS) / SECONDS_TO_FULL_PACE))
            * (m_Landed.Count > 0 ? LANDING_PACE : 1);

    /// <param name="units">All units.</param>
    /// <param name="isFought">Whether any attacker is on the field.</param>
    /// <returns>The middle of the buildings that stand.</returns>
    private Vector3 FindFight(UnitManager units, out bool isFought)
    {
        m_Army.Clear();
        m_Opponents.Clear();
        m_Fight.Clear();
        m_Scenery.Clear();
        isFought = m_IsHeroHidden = false;
        Vector3 ahead = Vector3.Zero;
        Unit? headquarters = null;
        int standing = 0;
        foreach (Unit? unit in units.GetUnitList())
        {
            if (unit == null || unit.GetHealth().IsDead())
                continue;
            if (unit.GetTeam() == Team.Attacker)
            {
                isFought = true;
                Add(unit);
            }
            else if (unit is SoldierUnit && Strikes(unit))
            {
                Show(unit, ENGAGED_WEIGHT, FOE_HIDING_COST);
            }
            else if (unit is BuildingUnit building && !BraskUtil.IsWall(unit))
            {
                ahead += unit.GetPosition();
                standing++;
                bool isHeadquarters = building.GetBuildingData()?.IsHQ() == true;
                if (IsOverview && TopDownCameraManager.IsInFreeView(unit.GetPosition()))
                    Show(unit, isHeadquarters ? HEADQUARTERS_WEIGHT : ENGAGED_WEIGHT);
                else if (isHeadquarters)
                    headquarters = unit;
                else if (TargetMark.IsOn(unit) || ThreatMark.IsOn(unit))
                    Show(unit, TARGET_WEIGHT, FOE_HIDING_COST);
                else if (Strikes(unit))
                    Show(unit, FIRING_WEIGHT, FOE_HIDING_COST);
                else
                    AddScenery(unit, IsGuard(unit) ? GUARD_WEIGHT : SCENERY_WEIGHT);
            }
            else if (IsGuard(unit))
            {
                AddScenery(unit, GUARD_WEIGHT);
            }
        }

        float army = m_Army.Sum(static figure => figure.Weight), others = m_Fight.Sum(static figure => figure.Weight);
        float factor = MathF.Max(1, MathF.Max(LEAST_ARMY_WEIGHT, LEAST_ARMY_SHARE * others) / army);
        m_Heart = m_Army.Aggregate(Vector3.Zero, static (sum, figure) => sum + figure.Foot * figure.Weight) / MathF.Max(army, 1);
        foreach (FollowedFigure figure in m_Army)
            m_Fight.Add(figure with { Weight = figure.Weight * factor, HidingCost = ARMY_HIDING_COST });
        if (headquarters != null)
            ShowHeadquarters(headquarters);
        AddLandingGround();
        return ahead / Math.Max(standing, 1);
    }

    /// <summary>A view that has no room for them may cut them off: to leave them out, it would turn away from the base, to the open sea.</summary>
    private void ShowHeadquarters(Unit headquarters)
    {
        float weight = MathF.Max(LEAST_HEADQUARTERS_WEIGHT, m_Fight.Sum(static figure => figure.Weight) * HEADQUARTERS_SHARE);
        m_Fight.Add(GetFigure(headquarters, weight) with { HidingCost = HEADQUARTERS_HIDING_COST });
    }

    private void AddLandingGround()
    {
        if (m_Army.Count == 0 || DeployZoneManager.Get() is not { IsReminding: true } zones)
        {
            m_LandingGround = null;
            return;
        }

        m_LandingGround ??= zones.FindLandingGround(place => Vector3.Distance(place, m_Heart), NEAR_GROUND);
        if (m_LandingGround is not [var low, var high])
            return;
        float weight = m_Fight.Sum(static figure => figure.Weight) * GROUND_SHARE;
        m_Fight.Add(new FollowedFigure((low + high) / 2, Vector3.Distance(low, high), 0, weight));
    }

    /// <summary>Returns an enemy nearby whom the unit strikes or is about to.</summary>
    internal static Unit? FindOpponent(Unit unit) =>
        unit.GetCurrentAction()?.GetTarget() is { } target && BraskUtil.IsEnemy(unit, target) && BraskUtil.UnitsInRange(unit, target, ENGAGED_RANGE)
            ? target
            : null;

    /// <summary>Whether a defender fights attackers or has just done so. Guns fire farther than soldiers notice each other.</summary>
    private bool Strikes(Unit defender)
    {
        bool fires = defender is BuildingUnit && defender.GetCurrentAction()?.GetTarget() is { } target && BraskUtil.IsEnemy(defender, target);
        if (fires || FindOpponent(defender) != null)
            m_Strikers[defender] = Time.Now;
        return m_Strikers.ContainsKey(defender);
    }

    /// <summary>Whether it is a gun or a soldier who defends the base.</summary>
    internal static bool IsGuard(Unit unit) => unit.GetTeam() == Team.Defender && !unit.GetHealth().IsDead() && unit.GetData()?.CanAttack() == true;

    /// <summary>Returns the metres from a unit's feet to the top of its bar, as it is drawn.</summary>
    internal static float GetDrawnHeight(Unit unit) => unit.GetDrawHeight() + BAR;

    private void Add(Unit unit)
    {
        Unit? opponent = FindOpponent(unit);
        Show(unit, IsOverview ? LANDED_WEIGHT : m_Landed.ContainsKey(unit) ? LANDING_WEIGHT : opponent != null ? ENGAGED_WEIGHT : HALF_WEIGHT);
        if (opponent is BuildingUnit || (opponent != null && m_Opponents.Add(opponent)))
            Show(opponent, ENGAGED_WEIGHT, FOE_HIDING_COST);
    }

    private void AddScenery(Unit unit, float weight) => m_Scenery.Add(GetFigure(unit, weight) with { HidingCost = 0 });

    private void Show(Unit unit, float weight, float hidingCost = 1)
    {
        bool isHero = unit.GetTeam() == Team.Attacker && unit.GetData() is SoldierData soldier && soldier.IsLeader();
        m_IsHeroHidden |= isHero && !TopDownCameraManager.IsInFreeView(unit.GetPosition());
        (unit.GetTeam() == Team.Attacker ? m_Army : m_Fight).Add(
            GetFigure(unit, isHero ? weight * HERO_FACTOR : weight) with { HidingCost = hidingCost });
    }

    private static FollowedFigure GetFigure(Unit unit, float weight)
    {
        float width = unit is BuildingUnit building ? building.GetDimensions().Length() : unit.GetDrawWidth();
        return new FollowedFigure(unit.GetDrawnPosition(), width, GetDrawnHeight(unit), weight);
    }
}
