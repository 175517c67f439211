using System.Collections;
using Ironvale.Game.Core;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// What is seen between the end of a battle and the page with its result: the guns fall silent, winners turn to the camera and cheer, others
/// make off. The result has been posted by then, so nothing here can change it.
/// </summary>
public sealed class Aftermath : Behaviour
{
    private const float CHEER_SECONDS = 2, LEAVE_SECONDS = 1.1f;

    /// <summary>How long those who don't belong in the last view take to shrink out of it.</summary>
    private const float SHRINK_SECONDS = .4f;

    /// <summary>Fraction of the camera's distance by which it approaches the winners.</summary>
    private const float APPROACH = .45f;

    /// <summary>Fraction of a turn that is covered in 1/30 s.</summary>
    private const float TURN_SHARE = .25f;

    /// <summary>Not all begin in the same moment, or jump in the same rhythm.</summary>
    private const float LATEST_START = .5f, TEMPO_SPREAD = .4f;

    /// <summary>Vehicles hop on their springs and rock: metres, seconds and degrees.</summary>
    private const float HOP_HEIGHT = .7f, HOP_SECONDS = .5f, ROCK = 7;

    /// <summary>How far winners turn from the camera to each other: the tangent for those at the edge.</summary>
    private const float TURN_TO_OTHERS = .45f;

    /// <summary>Metres around one of the winners within which others are shown too.</summary>
    private const float PARTY_RADIUS = 11;

    /// <summary>Metres from the winners within which the headquarters or its wreck is shown whole, and by which the view else leans to it.</summary>
    private const float HOME_DISTANCE = 24, HOME_LEAN = 2;

    /// <summary>Fractions of the window that stay free around the winners: beside and below them, and for the panels above them.</summary>
    private const float MARGIN = .12f, PANELS = .2f;

    /// <summary>After a full victory, one in this many winners stands in a burst of confetti; with two stars half as many.</summary>
    private const int CONFETTI_SHARE = 3;

    /// <summary>The fractions of its multiples are spread evenly.</summary>
    private const float GOLDEN_SHARE = .618f;

    /// <summary>Metres, and metres per second.</summary>
    private const float WAY_OUT = 8, SPEED = 4.5f;

    private static readonly NameHash s_Cheer = "Cheer", s_Idle = "Idle", s_Move = "Move", s_Sleep = "Sleep", s_Relief = "Relief";

    /// <summary>Degrees off the straight way from the headquarters.</summary>
    private static readonly float[] s_Detours = [0, 45, -45, 90, -90];

    private readonly List<Unit> m_Survivors = [];
    [Authored] private Template? m_BraskConfetti;
    [Authored] private Template? m_SkarnConfetti;
    private Vector3 m_Middle;
    private bool m_IsWon;
    private float m_Timer;
    private RoutineHandle? m_Scene;

    /// <summary>Neither the scene nor the images of the crew keep the result waiting.</summary>
    private bool IsOver => m_Scene?.Running != true && SpriteLoader.AreFiguresLoaded();

    /// <summary>Runs an action when the scene is over; at once if there is none.</summary>
    public static void Await(Action showResult)
    {
        if (VictoryConditions.Get()?.Get<Aftermath>() is { IsOver: false } aftermath)
            aftermath.Run(aftermath.WaitFor(showResult));
        else
            showResult();
    }

    public void Begin(bool isWon)
    {
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit == null)
                continue;
            if (unit.GetHealth().IsDead())
            {
                // Nobody falls among the winners.
                if (isWon && unit.GetTeam() == Team.Attacker)
                    Run(ShrinkAway(unit.Object, unit.GetTransform()));
                continue;
            }

            HoldFire(unit);
            if (unit.GetTeam() == Team.Attacker && !unit.IsInVehicle())
                m_Survivors.Add(unit);
            else if (isWon && unit is BuildingUnit)
                SwitchOff(unit);
            else if (isWon && unit.GetTeam() == Team.Defender && unit.GetData().m_MoveType == MoveType.Air)
                Run(ShrinkAway(unit.Object, unit.GetTransform()));
        }

        m_IsWon = isWon && m_Survivors.Count > 0;
        m_Scene = Run(m_IsWon ? Celebrate() : Leave());
    }

    protected override void AfterFrame()
    {
        if (!m_IsWon || BraskUtil.GetMainCamera() is not { } camera)
            return;
        m_Timer += Time.Step;
        for (int i = 0; i < m_Survivors.Count; i++)
        {
            if (!m_Survivors[i].Exists())
                continue;
            Transform place = m_Survivors[i].GetTransform();
            Quaternion facing = GetFacing(place.Position, camera);
            if (!BraskUtil.IsHuman(m_Survivors[i]) && BattleStats.IsTriumph)
                facing *= Hop(place, GetShare(i));
            place.Rotation = Maths.Blend(place.Rotation, facing, Time.Ease(TURN_SHARE));
        }
    }

    /// <summary>Nobody's actions are updated any more, so a beam would never end.</summary>
    private static void HoldFire(Unit unit)
    {
        if (unit.GetCurrentAction() is BaseAttackAction2 or BeamAttackAction2)
            unit.GetCurrentAction()!.EndAction();
        foreach (Passive2 passive in unit.GetProcessor().GetPassives())
        {
            if (passive is BasePartShootPassive2)
                passive.EndPassive();
        }
    }

    /// <summary>Guns sink, and lamps go out.</summary>
    private static void SwitchOff(Unit building)
    {
        building.GetAnimator()?.Set(s_Sleep);
        EMPAction2.ShowUnpowered(building);
    }

    /// <param name="whole">A unit or a piece of scenery.</param>
    /// <param name="body">What is seen of it.</param>
    private static IEnumerator ShrinkAway(SceneObject whole, Transform body)
    {
        Vector3 size = body.LocalScale;
        for (float left = SHRINK_SECONDS; left > 0 && whole.Exists(); left -= Time.Step)
        {
            body.LocalScale = size * (left / SHRINK_SECONDS);
            yield return null;
        }

        if (whole.Exists())
            whole.Active = false;
    }

    /// <summary>Removes lamps and the like that stand between the camera and the winners.</summary>
    private void ClearView()
    {
        foreach (Prop prop in HomeIsland.Current?.Object.GetAllBelow<Prop>() ?? [])
        {
            if (!m_Survivors.Exists(prop.Hides))
                continue;

            // The cached shadows would be drawn anew for each of its sizes.
            foreach (Renderer part in prop.Object.GetAllBelow<Renderer>())
                part.IsStatic = false;
            Run(ShrinkAway(prop.Object, prop.Transform));
        }
    }

    /// <summary>From 0 to 1, and different for each unit.</summary>
    private static float GetShare(int index) => index * GOLDEN_SHARE % 1;

    private static float GetTempo(float share) => 1 + (share - .5f) * TEMPO_SPREAD;

    /// <summary>To the camera, and a little to the others.</summary>
    private Quaternion GetFacing(Vector3 position, Camera camera)
    {
        Vector3 inward = (m_Middle - position) with { Y = 0 }, toCamera = -camera.Transform.Forward with { Y = 0 };
        return Util.XZLookRotation(Vector3.Normalize(toCamera) + inward * (TURN_TO_OTHERS / MathF.Max(inward.Length(), 1)));
    }

    /// <returns>How the vehicle leans.</returns>
    private Quaternion Hop(Transform vehicle, float share)
    {
        float hops = MathF.Max(m_Timer - share * LATEST_START, 0) * GetTempo(share) / HOP_SECONDS, part = hops % 1, height = 4 * part * (1 - part);
        vehicle.Position = vehicle.Position with { Y = HeightManager.GetHeight(vehicle.Position) + HOP_HEIGHT * height };
        return Maths.Euler(0, 0, (int)hops % 2 == 0 ? ROCK * height : -ROCK * height);
    }

    private IEnumerator Celebrate()
    {
        m_Middle = FrameWinners();
        ClearView();
        for (int i = 0; i < m_Survivors.Count; i++)
        {
            m_Survivors[i].GetPathing()?.StopMoving();
            Run(Cheer(m_Survivors[i], i));
        }

        yield return Wait.Seconds(CHEER_SECONDS);
    }

    /// <summary>Shows the largest group from head to foot, and with it the headquarters, fallen or not.</summary>
    /// <returns>The middle of the winners in view.</returns>
    private Vector3 FrameWinners()
    {
        BuildingUnit? home = UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>()
            .FirstOrDefault(static building => building.GetBuildingData()?.IsHQ() == true);
        List<Unit> party = m_Survivors.Select(GetParty)
            .MaxBy(group => (group.Count, home != null ? -Util.DistanceXZ(group[0].GetPosition(), home.GetPosition()) : 0))!;
        Vector3 middle = party.Aggregate(Vector3.Zero, static (sum, unit) => sum + unit.GetPosition()) / party.Count, center = middle;
        IEnumerable<Vector3> shown = party.SelectMany(GetEnds);
        if (home != null && Util.DistanceXZ(middle, home.GetPosition()) < HOME_DISTANCE)
            shown = shown.Concat(GetCorners(home));
        else if (home != null)
            center = Maths.MoveTowards(middle, home.GetPosition(), HOME_LEAN);
        var screen = new Rect(Display.Width * MARGIN, Display.Height * MARGIN, Display.Width * (1 - 2 * MARGIN), Display.Height * (1 - MARGIN - PANELS));
        TopDownCameraManager.Approach(shown, center, screen, APPROACH);
        return middle;
    }

    private static IEnumerable<Vector3> GetCorners(BuildingUnit building)
    {
        Vector3 half = Util.Vector2To3(building.GetDimensions() / 2, 0), mirrored = half with { X = -half.X };
        Vector3 top = building.GetHealth().IsDead() ? Vector3.Zero : Vector3.UnitY * building.GetExtents().Y;
        return new[] { half, -half, mirrored, -mirrored, top }.Select(corner => building.GetGridPosition() + corner);
    }

    private List<Unit> GetParty(Unit center) =>
        m_Survivors.FindAll(unit => Util.DistanceXZ(unit.GetPosition(), center.GetPosition()) < PARTY_RADIUS);

    /// <summary>Where its feet and its head are drawn.</summary>
    internal static Vector3[] GetEnds(Unit unit)
    {
        Vector3 feet = unit.GetDrawnPosition();
        return [feet, feet + Vector3.UnitY * (unit.GetExtents().Y * unit.GetDrawScale())];
    }

    private IEnumerator Cheer(Unit unit, int index)
    {
        float share = GetShare(index);
        yield return Wait.Seconds(share * LATEST_START);
        if (!unit.Exists())
            yield break;
        if (!BattleStats.IsTriumph)
        {
            unit.ShowRelief();
            unit.GetAnimator()?.Set(BraskUtil.IsHuman(unit) ? s_Relief : s_Idle);
            yield break;
        }

        unit.ShowCheer();
        if (index % (CONFETTI_SHARE * (BattleStats.MissedStars + 1)) == 0)
        {
            Template? confetti = unit.GetData().m_Faction == Faction.Brask ? m_BraskConfetti : m_SkarnConfetti;
            FXManager.Spawn(confetti, unit.GetTop(), Quaternion.Identity, parent: null, autoLifetime: true);
        }

        if (unit.GetAnimator() is not { } animator)
            yield break;
        animator.Speed = GetTempo(share);
        animator.Set(animator.HasParameter(s_Cheer) ? s_Cheer : s_Idle);
    }

    private IEnumerator Leave()
    {
        foreach (Unit unit in m_Survivors)
            Leave(unit);
        yield return Wait.Seconds(LEAVE_SECONDS);
    }

    /// <summary>Away from the middle of the island, where the headquarters is.</summary>
    private static void Leave(Unit unit)
    {
        if (unit.GetPathing() is not { } pathing)
            return;
        Vector3 position = unit.GetPosition(), away = Vector3.Normalize(position with { Y = 0 } + Vector3.UnitZ * Util.EPSILON);
        foreach (float detour in s_Detours)
        {
            Vector2 spot = Util.Vector3To2(position + Vector3.Transform(away, Maths.Euler(0, detour, 0)) * WAY_OUT);
            if (!pathing.CanReach(spot))
                continue;
            pathing.SetSpeed(SPEED);
            pathing.StartMoving();
            pathing.MoveRequestProcessed(success: true, spot);
            unit.GetAnimator()?.Set(s_Move);
            return;
        }
    }

    private IEnumerator WaitFor(Action showResult)
    {
        yield return Wait.Until(() => IsOver);
        showResult();
    }
}
