using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Takes the place of a beaten trooper: a copy of its model is flung into the nearest open water, gets a life-ring on the way down
/// and drifts away. It tumbles through the air, limp and sooty. It is only an effect and takes no part in the battle.
/// </summary>
public sealed class Castaway : FXInterface, IFXUpdate
{
    private const int SEARCH_DIRECTIONS = 16;
    private const float SEARCH_STEP = 2;

    /// <summary>The most that a swimmer is drawn larger than it is.</summary>
    private const float LARGEST_SWIMMER = 1.25f;

    private const float SEARCH_RADIUS = 60;

    /// <summary>How much farther it flies, in metres, to be seen between the panels of the screen, and how much room it needs there.</summary>
    private const float MOST_EXTRA = 14, ROOM_IN_VIEW = 2;

    /// <summary>Metres towards the camera in which a palm would cover it.</summary>
    private const float SHADE = 2.4f;

    /// <summary>How far beyond the waterline it lands, so that it floats instead of sitting on the beach.</summary>
    private const float OFFSHORE = 2.5f;

    /// <summary>Metres of water that have to lie ahead, and between the points that are tested: it would drift out of a pond onto the sand.</summary>
    private const float OPEN_SEA = 12, SEA_STEP = 2;

    /// <summary>Spreads the members of a squad that is beaten in one spot.</summary>
    private const float SCATTER = 1.5f;

    /// <summary>Metres by which their ways part in mid-air, where they would cover one another.</summary>
    private const float PARTING = 2.6f;

    /// <summary>Metres by which a flight may bend to either side to keep off the living, and how many ways are compared.</summary>
    private const float WIDEST_BEND = 7.5f;
    private const int BENDS = 5;

    /// <summary>Metres by which it may fly higher to pass over buildings instead of behind them, and how many heights are compared.</summary>
    private const float HIGHEST_RISE = 6;
    private const int RISES = 3;

    /// <summary>For each metre of a bend or a rise, and for each place in which a building would hide it, as a share of a figure that it would cover.</summary>
    private const float PER_METRE = .03f, HIDDEN = .3f;

    /// <summary>Metres around a swimmer, and beside a flight, in which others are in its way.</summary>
    private const float CROWDED = 10;

    /// <summary>Degrees; successive multiples of it never repeat a direction.</summary>
    private const float GOLDEN_ANGLE = 137.5f;

    /// <summary>Keeps the ring clear of rocks and piers.</summary>
    private const float PROP_DISTANCE = 0.8f;

    /// <summary>The least height of a flight, above the heads of those who stand around.</summary>
    private const float CLEARANCE = 3.6f;

    /// <summary>Metres by which a flight of one second rises above that. They grow with the square of its time.</summary>
    private const float RISE = .4f;

    /// <summary>Seconds of a flight on the spot, and what is added for the square root of each metre.</summary>
    private const float LEAST_FLIGHT = .6f, FLIGHT_PER_ROOT = .11f;

    /// <summary>How large it is seen in the air, as a share of its size on the ground: it must not compete with those who fight on.</summary>
    private const float SIZE_ALOFT = .62f;

    /// <summary>Seconds in which it shrinks to that.</summary>
    private const float DEFLATION_SECONDS = .18f;

    /// <summary>How much faster than on average it leaves the fight. It lands that much slower.</summary>
    private const float HASTE = .6f;

    /// <summary>Metres of water between a swimmer and boats, and seconds between two looks for those that come nearer.</summary>
    private const float BERTH = 1.6f, SECONDS_BETWEEN_LOOKS = .2f;

    /// <summary>Degrees by which the flying lean back, as the camera looks down on them, and trail behind their feet.</summary>
    private const float LEAN = 26, TRAILING = 26;

    /// <summary>The share of the flight after which the ring appears. Earlier, it would frame the heads of those who fight on.</summary>
    private const float RING_AT = .7f;

    private const float RING_PER_RADIUS = 3.4f;
    private const float POP_SECONDS = 0.15f;
    private const float SHRINK_SECONDS = 0.5f;

    /// <summary>
    /// Seconds in the water after which a swimmer begins to dwindle, how long that takes, and the factor of its size that is left: nobody may
    /// take the beaten for new troops.
    /// </summary>
    private const float PROMINENT_SECONDS = 1.2f, DWINDLE_SECONDS = 2.5f, DWINDLED = .5f;

    /// <summary>The yaw at which a figure faces the battle camera.</summary>
    private const float FACING_CAMERA = GameView.HEADING + 180;

    /// <summary>Shares of the flight at which it may cover others, or be hidden by buildings.</summary>
    private static readonly float[] s_Passage = [.06f, .14f, .24f, .36f, .5f, .64f, .78f];

    /// <summary>Holds the copy of the model, with its waist at the origin.</summary>
    [Authored] private Transform m_Figure = null!;
    [Authored] private Transform m_Ring = null!;
    [Authored] private Template? m_LaunchFX;
    [Authored] private Template? m_SplashFX;
    [Authored, Sound] private string m_SplashSound = "";
    [Authored] private float m_FloatSeconds = 7;

    /// <summary>Metres per second.</summary>
    [Authored] private float m_DriftSpeed = 0.45f;

    /// <summary>Shows the way of the flight.</summary>
    [Authored] private TrailRenderer m_Wake = null!;

    /// <summary>What heroes leave behind.</summary>
    [Authored] private Template? m_FlagFX;

    private Animator? m_Model;

    /// <summary>Darkens those in the air.</summary>
    private FigurePallor? m_Pallor;
    private Vector3 m_From;
    private Vector3 m_To;
    private Vector3 m_Heading;

    /// <summary>From the straight way, in the middle of the flight.</summary>
    private Vector3 m_Detour;
    private float m_RingSize;

    /// <summary>The factor by which the unit was drawn larger.</summary>
    private float m_Size;
    private float m_FlightSeconds;

    /// <summary>Degrees to the side.</summary>
    private float m_Tilt;
    private float m_Time;

    /// <summary>Factor of its size, which falls to 0 once the battle is decided: it would cross the view of the winners.</summary>
    private float m_Presence;

    private bool m_IsLeader;
    private FigureBody m_Body;
    private float m_NextLook;

    /// <summary>A boat comes where it swims, so it dives.</summary>
    private bool m_IsRunOver;

    private bool IsFlying => m_Time < m_FlightSeconds;

    public override bool KeepAlive() => m_Model != null;

    public void OnUpdate()
    {
        if (m_Model == null)
            return;

        bool wasFlying = IsFlying;
        m_Time += Time.Step;
        m_Presence -= VictoryConditions.IsDecided() || m_IsRunOver ? Time.Step / SHRINK_SECONDS : 0;
        if (m_Presence <= 0 || HasReturned())
        {
            Clear();
            return;
        }

        if (IsFlying)
        {
            Fly(m_Time / m_FlightSeconds);
            return;
        }

        if (wasFlying)
            Splash();
        Float(m_Time - m_FlightSeconds);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Ring.Object.Active = false;
        FXManager.Spawn(m_LaunchFX, Transform, child: false, autoLifetime: true);
        if (owner is not Unit unit || unit.GetAnimator() is not { } original)
            return;
        m_Body = FigureBody.Of(unit);
        if (!TryFindWater(unit))
            return;

        TakeOverModel(unit, original);
        if (unit.GetData() is SoldierData soldier && soldier.IsLeader())
            LeaveFlag(unit);
        m_IsLeader = unit.GetTeam() == Team.Attacker && unit.GetData().m_ID == BattleInitData.Get().GetLeader();
        m_FlightSeconds = LEAST_FLIGHT + FLIGHT_PER_ROOT * MathF.Sqrt(Util.DistanceXZ(m_From, m_To));
        m_Tilt = -TRAILING * Vector3.Dot(m_Heading, Direction(GameView.HEADING + 90));
        m_Detour = FindDetour(unit);
        m_Time = m_NextLook = 0;
        m_IsRunOver = false;
        m_Presence = 1;
        Fly(0);
        m_Wake.Restart();
    }

    protected override void OnStop(bool kill) => Clear();

    private static Vector3 Direction(float yaw) => new(Util.Sin(yaw), 0, Util.Cos(yaw));

    /// <summary>A leader who has landed again would be seen twice.</summary>
    private bool HasReturned() => m_IsLeader && UnitManager.Get()?.GetLeader() != null;

    private bool TryFindWater(Unit unit)
    {
        float ownAngle = unit.GetID() * GOLDEN_ANGLE, farthest = SEARCH_RADIUS;
        (Vector3 Heading, Vector3 To)? hidden = null;
        for (float radius = 0; radius <= farthest; radius += SEARCH_STEP)
        {
            for (int i = 0; i < SEARCH_DIRECTIONS; i++)
            {
                m_Heading = Direction(ownAngle + i * 360f / SEARCH_DIRECTIONS);
                Vector3 waterline = unit.GetPosition() + m_Heading * radius;
                m_To = Util.VectorXZ(waterline + m_Heading * (OFFSHORE + SCATTER) + Direction(ownAngle) * SCATTER, HeightManager.WATER_HEIGHT);
                if (Shore.IsPointOnWater(waterline) && IsSeaAhead() && Prop.IsOpenWater(m_To, PROP_DISTANCE) && !IsTaken(m_To, BERTH))
                {
                    if (TopDownCameraManager.IsInFreeView(m_To - Direction(GameView.HEADING) * ROOM_IN_VIEW)
                        && HomeIsland.Current?.HasTree(m_To - Direction(GameView.HEADING) * SHADE, SHADE) != true)
                        return true;
                    if (hidden == null)
                        farthest = MathF.Min(radius + MOST_EXTRA, SEARCH_RADIUS);
                    hidden ??= (m_Heading, m_To);
                }
            }
        }

        (m_Heading, m_To) = hidden ?? default;
        return hidden != null;
    }

    /// <summary>Whether a boat is there, or so many metres beside it.</summary>
    private bool IsTaken(Vector3 place, float room)
    {
        FigureGaps.Look(place, CROWDED);
        return FigureGaps.Rate(m_Body with { Width = m_Body.Width + room, Depth = m_Body.Depth + room }, place) > 0;
    }

    private bool IsSeaAhead()
    {
        for (float way = SEA_STEP; way <= OPEN_SEA; way += SEA_STEP)
        {
            if (!Shore.IsPointOnWater(m_To + m_Heading * way))
                return false;
        }

        return true;
    }

    private void TakeOverModel(Unit unit, Animator original)
    {
        float waist = unit.GetExtents().Y * 0.36f;
        SceneObject model = World.Copy(UnitLoader.Get()!.GetModelPrefab(unit.GetData().m_ID)!, m_Figure);
        model.Transform.LocalPosition = new Vector3(0, -waist, 0);
        model.Transform.LocalScale = original.Transform.LossyScale;
        m_Model = model.GetBelow<Animator>();
        m_Model?.Phase = original.Phase;
        m_Model?.Play("Limp");
        m_Model?.SetWeight(m_Model.Layer(FigureMood.LAYER), 1);

        // Animators that are added while others advance miss this frame, and the rest pose would be drawn.
        m_Model?.Advance(0);
        FigureLook.Dress(model, original.Object);
        m_Pallor = new FigurePallor(model);

        // It flies far above the view, where its shadow would seem to belong to nobody.
        ShadowManager.UnRegister(model);
        m_Size = unit.GetDrawScale();
        m_From = unit.GetDrawnPosition() + new Vector3(0, waist * m_Size, 0);
        m_RingSize = unit.GetHitBoxRadius() * RING_PER_RADIUS;
        m_Ring.Object.Active = true;
        Util.SetVisible(unit.Object, false);
    }

    private void LeaveFlag(Unit unit)
    {
        m_Figure.FindDeep(FigurePennant.JOINT)?.Object.Active = false;
        FXManager.Spawn(m_FlagFX, unit.GetDrawnPosition(), Quaternion.Identity, parent: null, autoLifetime: true, unit);
    }

    /// <summary>Returns the bend to either side of its way, and upwards, on which the flight covers the fewest of those who fight on, and is hidden least.</summary>
    private Vector3 FindDetour(Unit unit)
    {
        Vector3 parting = Direction(unit.GetID() * GOLDEN_ANGLE) * PARTING, best = parting;
        Vector3 waist = Vector3.UnitY * (m_From.Y - unit.GetDrawnPosition().Y);
        FigureGaps.Look((m_From + m_To) / 2, Util.DistanceXZ(m_From, m_To) / 2 + CROWDED);
        List<BuildingUnit> buildings = [.. BuildingUnit.GetAllOnScreen().Where(static building => !BraskUtil.IsWall(building))];
        float least = float.PositiveInfinity;
        for (int i = -BENDS; i <= BENDS; i++)
        {
            for (int j = 0; j <= RISES; j++)
            {
                float bend = WIDEST_BEND * i / BENDS, rise = HIGHEST_RISE * j / RISES;
                Vector3 detour = parting + new Vector3(m_Heading.Z, 0, -m_Heading.X) * bend + Vector3.UnitY * rise;
                float faults = (MathF.Abs(bend) + rise) * PER_METRE + s_Passage.Sum(progress => Rate(GetPlace(progress, detour) - waist));
                if (faults < least)
                    (best, least) = (detour, faults);
            }
        }

        return best;

        float Rate(Vector3 foot) => FigureGaps.Rate(m_Body, foot) + (FigureCover.IsBehind(buildings, foot) ? HIDDEN : 0);
    }

    private Vector3 GetPlace(float progress, Vector3 detour)
    {
        float height = CLEARANCE + RISE * m_FlightSeconds * m_FlightSeconds;
        Vector3 way = Vector3.Lerp(m_From, m_To, progress * (1 + HASTE * (1 - progress)));
        return way + (detour + new Vector3(0, height, 0)) * GetLift(progress);
    }

    /// <summary>Returns the share of its greatest height. It shoots up at once, or it would seem to be a second head of those beside it.</summary>
    private static float GetLift(float progress) => 1 - MathF.Pow(2 * progress - 1, 4);

    private void Fly(float progress)
    {
        float landing = Maths.Clamp01((progress - RING_AT) / (1 - RING_AT));
        Transform.Position = GetPlace(progress, m_Detour);
        Transform.Rotation = Maths.Euler(-LEAN, FACING_CAMERA, m_Tilt + GetTumble(progress));
        float aloft = m_Size * float.Lerp(1, SIZE_ALOFT, Maths.Clamp01(m_Time / DEFLATION_SECONDS));
        Transform.LocalScale = new Vector3(m_Presence * GetNearness() * float.Lerp(aloft, MathF.Min(m_Size, LARGEST_SWIMMER), landing));
        m_Ring.LocalScale = new Vector3(m_RingSize * Maths.Clamp01((m_Time - m_FlightSeconds * RING_AT) / POP_SECONDS));
    }

    /// <summary>Returns the degrees by which it has turned head over heels, fastest at first: it must not look like a leap for joy.</summary>
    private float GetTumble(float progress) => MathF.CopySign(360, -m_Tilt) * (1 - (1 - progress) * (1 - progress));

    /// <summary>Returns the factor of its size that makes up for its height, where it is nearer to the camera and would seem to grow.</summary>
    private float GetNearness() =>
        Camera.Main?.Transform.Position.Y is { } eye ? Math.Clamp((eye - Transform.Position.Y) / (eye - m_From.Y), 0, 1) : 1;

    private void Splash()
    {
        m_Model!.Play("Soaked");
        m_Pallor?.Clear();
        m_Wake.Emitting = false;
        FXManager.Spawn(m_SplashFX, m_To, Quaternion.Identity, parent: null, autoLifetime: true);
        AudioManager.Instance?.PlaySoundAtTransformAndForget(Transform, m_SplashSound);
    }

    private void Float(float seconds)
    {
        if (seconds >= m_NextLook)
        {
            m_NextLook = seconds + SECONDS_BETWEEN_LOOKS;
            m_IsRunOver |= IsTaken(Transform.Position, 0);
        }

        float plunge = 0.9f * MathF.Exp(-3.5f * seconds) * MathF.Sin(8 * seconds);
        float swell = 0.04f * MathF.Sin(2.4f * seconds);
        Transform.Position = m_To + m_Heading * (m_DriftSpeed * seconds) + new Vector3(0, swell - plunge, 0);
        Transform.Rotation = Maths.Euler(5 * MathF.Sin(1.9f * seconds), FACING_CAMERA + 35 * MathF.Sin(0.7f * seconds + m_To.X), 0);
        float rest = Maths.Clamp01((m_FloatSeconds - seconds) / SHRINK_SECONDS);
        float dwindling = float.Lerp(1, DWINDLED, Maths.Smooth(PROMINENT_SECONDS, PROMINENT_SECONDS + DWINDLE_SECONDS, seconds));
        Transform.LocalScale = new Vector3(m_Presence * rest * dwindling * MathF.Min(m_Size, LARGEST_SWIMMER));
        if (seconds >= m_FloatSeconds)
            Clear();
    }

    private void Clear()
    {
        if (m_Figure.ChildCount > 0)
            World.Destroy(m_Figure.Child(0).Object);
        m_Model = null;
        m_Wake.Emitting = false;
        m_Ring.Object.Active = false;
    }
}
