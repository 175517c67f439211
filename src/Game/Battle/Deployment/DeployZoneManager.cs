using static Ironvale.Game.TileManager;
using static Ironvale.Game.UiFadeElement;

namespace Ironvale.Game;

/// <summary>Decides where the attacker may drop a squad, and shows the allowed and blocked ground while a card is dragged.</summary>
public sealed partial class DeployZoneManager : LoadingClientBehaviour
{
    private const float MARKER_LIFT = .05f;
    private const float REMINDER_SECONDS = 1.8f;
    private const int ROOMY_WIDTH = 6;

    /// <summary>In tiles.</summary>
    private const int REFUSED_SPOT_SIZE = 3;

    /// <summary>Metres. The first has room for a whole crew, and those from <see cref="ROOMY_WIDTH"/> on for most of it.</summary>
    private static readonly int[] s_LandingWidths = [8, 6, 3];

    private static readonly Vector2[] s_DropZoneOffsets = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
    private static DeployZoneManager? s_Singleton;

    [Authored] private DeployScale? m_UnitBounds;

    /// <summary>Marks where a drop was refused.</summary>
    [Authored] private DeployScale? m_RefusedSpot;
    [Authored] private UiFadeElement? m_DeployZone;
    [Authored] private float m_DeployZoneFadeIn = .33f;
    [Authored] private float m_DeployZoneFadeOut = .33f;
    [Authored] private UiFadeElement? m_BlockedZone;
    [Authored] private float m_BlockedZoneFadeIn = .15f;
    [Authored] private float m_BlockedZoneFadeOut = .5f;
    [Authored] private int m_MaxSnapDistance = 3;
    [Authored] private float m_HeightOffsetLand = .35f;
    [Authored] private float m_HeightOffsetSea = .35f;

    /// <summary>The element whose zone is shown; Unassigned while none is.</summary>
    private MovementElement m_DeployElement;
    private bool m_FreeDeploy;

    /// <summary>Real seconds for which the zones stay after a refused drop.</summary>
    private float m_Reminder;
    private TunableHandle? m_DeployHandle;

    /// <summary>Whether the zones are shown although no card is chosen.</summary>
    public bool IsReminding => m_Reminder > 0;

    public static DeployZoneManager? Get() => Exists() ? s_Singleton : null;

    public static bool Exists() => s_Singleton.Exists();

    /// <summary>Shows where an element may be dropped. Free deployment ignores the rings around buildings.</summary>
    public void ShadeDeployZone(MovementElement element, bool freeDeploy)
    {
        m_DeployElement = element;
        m_FreeDeploy = freeDeploy;
        m_Reminder = 0;
        m_DeployZone?.SetState(DisplayState.FadeIn, m_DeployZoneFadeIn);
        UpdateZoneMesh();
    }

    public void HideDeployZones()
    {
        if (m_Reminder > 0)
            return;
        m_DeployZone?.SetState(DisplayState.FadeOut, m_DeployZoneFadeOut);
        m_BlockedZone?.SetState(DisplayState.FadeOut, m_DeployZoneFadeOut);
        m_DeployElement = MovementElement.Unassigned;
    }

    /// <summary>After a refused drop, the card's zones stay for a moment: they show where it is allowed.</summary>
    public void RemindOfZones(Vector3 refused)
    {
        if (m_DeployElement == MovementElement.Unassigned)
            return;
        m_Reminder = REMINDER_SECONDS;
        Place(m_RefusedSpot, refused, REFUSED_SPOT_SIZE);
    }

    /// <summary>Hints at where squads may land while no card is chosen.</summary>
    public void ShowBriefly(MovementElement element)
    {
        ShadeDeployZone(element, freeDeploy: false);
        m_Reminder = REMINDER_SECONDS;
    }

    /// <summary>The drag preview: tests the drop like <see cref="CheckDropZone"/> and updates the marker and the blocked overlay.</summary>
    public bool UpdateDropZone(Vector3 position, SoldierData soldier, out Vector3 gridCenter, bool freeDeploy = false)
    {
        Footprint footprint = FootprintOf(soldier, freeDeploy);
        DeployableState state = SnapDropZone(position, footprint, out gridCenter);
        if (m_DeployElement != MovementElement.Unassigned)
        {
            bool blocked = state == DeployableState.Blocked;
            m_BlockedZone?.SetState(blocked ? DisplayState.FadeIn : DisplayState.FadeOut, blocked ? m_BlockedZoneFadeIn : m_BlockedZoneFadeOut);
        }

        Place(m_UnitBounds, gridCenter, (int)MathF.Ceiling(footprint.Size));
        return state == DeployableState.Deployable;
    }

    /// <summary>Whether the squad can be dropped at or near the position; gridCenter is where it would land.</summary>
    /// <param name="freeDeploy">Admits the enemy's base also for a card that may not land there by itself.</param>
    public bool CheckDropZone(Vector3 position, SoldierData soldier, out Vector3 gridCenter, bool freeDeploy = false) =>
        SnapDropZone(position, FootprintOf(soldier, freeDeploy), out gridCenter) == DeployableState.Deployable;

    /// <summary>Returns the corners of an open square on land where squads may land; none if the battle has no such place.</summary>
    /// <param name="cost">The place with the lowest value is chosen.</param>
    /// <param name="lowCost">A roomy square up to this cost is better than a wider one above it.</param>
    public Vector3[] FindLandingGround(Func<Vector3, float> cost, float lowCost)
    {
        Vector3[] widest = [];
        foreach (int width in s_LandingWidths)
        {
            var diagonal = new Vector3(width, 0, width);
            IEnumerable<Vector3> corners = m_PlayableTiles.AllTiles().Select(static tile => tile.GetPosition(0))
                .Where(corner => CheckRect(corner, width, MovementElement.Land, freeDeploy: false));
            if (corners.Cast<Vector3?>().MinBy(corner => cost(corner!.Value + diagonal / 2)) is not { } best)
                continue;
            if (width >= ROOMY_WIDTH && cost(best + diagonal / 2) <= lowCost)
                return [best, best + diagonal];
            if (widest.Length == 0)
                widest = [best, best + diagonal];
        }

        return widest;
    }

    /// <summary>Whether every tile of the square that starts at the position is deployable.</summary>
    public bool CheckRect(Vector3 position, float width, MovementElement element, bool freeDeploy)
    {
        var first = new Tile(position);
        for (int x = first.x; x <= MathF.Ceiling(position.X + width); x++)
        {
            for (int z = first.z; z <= MathF.Ceiling(position.Z + width); z++)
            {
                if (GetDeployableState(new Tile(x, z), element, freeDeploy) != DeployableState.Deployable)
                    return false;
            }
        }

        return true;
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void PostLoadUpdate()
    {
        if (m_Reminder <= 0)
            return;
        m_Reminder -= Time.RealStep;
        if (m_Reminder <= 0)
            HideDeployZones();
        else if (m_RefusedSpot?.Object.Active == true)
            m_RefusedSpot.UpdateScale(REFUSED_SPOT_SIZE);
    }

    private void Place(DeployScale? marker, Vector3 point, int size)
    {
        marker?.Transform.Position = point with { Y = OverlayHeight(Shore.GetElement(point)) + MARKER_LIFT };
        marker?.UpdateScale(size);
    }

    private float OverlayHeight(MovementElement element) =>
        element == MovementElement.Sea ? HeightManager.WATER_HEIGHT + m_HeightOffsetSea : m_HeightOffsetLand;

    private Footprint FootprintOf(SoldierData soldier, bool freeDeploy)
    {
        int id = soldier.GetID(), rank = BattleInitData.Get().GetRank(id);
        if (m_DeployHandle?.TunableID != id || m_DeployHandle.TunableRank != rank)
            m_DeployHandle = TunableHandle.Create(DBManager.Tables, soldier, rank);
        float spacing = m_DeployHandle.Instances > 1 ? CombatDestinationFind.SOLDIER_OFFSET : 0;
        float size = MathF.Ceiling(2 * UnitLoader.Get()!.GetExtents(id).X) + spacing;
        return new Footprint(size, soldier.m_DeployElement, freeDeploy || m_DeployHandle.DeepStrike);
    }

    private DeployableState CheckDropZoneInternal(Vector3 position, Footprint footprint, out Vector3 gridCenter)
    {
        var origin = new Vector2(Maths.Round(position.X - footprint.Size / 2), Maths.Round(position.Z - footprint.Size / 2));
        if (BraskDebugOptions.DrawDeployment.IsSet())
            Core.DebugUtil.DrawSquare(Util.Vector2To3(origin + new Vector2(footprint.Size / 2), m_HeightOffsetLand), footprint.Size / 2, ColorConst.Purple);
        DeployableState result = DeployableState.Deployable;
        gridCenter = Vector3.Zero;
        foreach (Vector2 offset in s_DropZoneOffsets)
        {
            var corner = new Tile(origin + offset * (footprint.Size - 1));
            DeployableState state = GetDeployableState(corner, footprint.Element, footprint.FreeDeploy);
            gridCenter += corner.GetPosition(0) / s_DropZoneOffsets.Length;
            if (state != DeployableState.Deployable && result != DeployableState.Blocked)
                result = state;
        }

        return result;
    }

    /// <summary>Moves a refused drop to the nearest deployable point of the innermost ring that has one.</summary>
    private DeployableState SnapDropZone(Vector3 position, Footprint footprint, out Vector3 gridCenter)
    {
        DeployableState state = CheckDropZoneInternal(position, footprint, out Vector3 unsnapped);
        gridCenter = unsnapped;
        float nearest = float.MaxValue;
        for (int ring = 1; ring <= m_MaxSnapDistance && state != DeployableState.Deployable; ring++)
        {
            for (int i = 0; i < 8 * ring; i++)
            {
                if (CheckDropZoneInternal(position + RingOffset(ring, i), footprint, out Vector3 center) == DeployableState.Deployable
                    && Util.SqrDistanceXZ(center, unsnapped) < nearest)
                {
                    state = DeployableState.Deployable;
                    gridCenter = center;
                    nearest = Util.SqrDistanceXZ(center, unsnapped);
                }
            }
        }

        return state;
    }

    /// <summary>The points of a square ring: its forward, right, back and left edges in turn.</summary>
    private static Vector3 RingOffset(int ring, int index) =>
        index <= 2 * ring ? new Vector3(ring - index, 0, ring)
        : index <= 4 * ring ? new Vector3(ring, 0, 3 * ring - index)
        : index <= 6 * ring ? new Vector3(index - 5 * ring - 1, 0, -ring)
        : new Vector3(-ring, 0, index - 7 * ring);

    /// <summary>The square of tiles that a squad needs, and the rules that apply to it.</summary>
    private readonly record struct Footprint(float Size, MovementElement Element, bool FreeDeploy);
}
