using Ironvale.Game.Island;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Marks a building that can be upgraded. The few whose upgrade matters most have a bright badge, on the building's own front beside a corner that
/// no other building and no collection marker covers, or else on the roof. Where even that is covered, it would seem to belong to another building,
/// and is hidden; so it is under the HUD, and while a building is selected, whose plate and upgrade button it would compete with. All others have a
/// quiet sign inlaid in a corner of their plinth or, where that has no room, in the ground before it.
/// </summary>
public sealed class UpgradeBadge : Behaviour
{
    /// <summary>Seconds between two checks, and for shrinking and growing.</summary>
    private const float CHECK_INTERVAL = .15f, CHANGE = .15f;

    /// <summary>How much room the badge needs around it, in metres.</summary>
    private const float ROOM = .9f;

    /// <summary>
    /// The same beside the HUD, as a fraction of the window's height: icons reach beyond its plates, and a badge beside one would seem to be its button.
    /// </summary>
    private const float HUD_GAP = .035f;

    /// <summary>Metres from the corner inwards: on the corner itself, the badge would cover a wall or a building beside it as well.</summary>
    private const float INSET = 1.3f;

    /// <summary>Heights above the plinth's corner, the plinth and the ground in metres.</summary>
    private const float HEIGHT = .05f, INLAY_HEIGHT = .015f, PAINT_HEIGHT = .1f;

    /// <summary>Metres from the corner to a sign on the ground, what one on the plinth needs around it, and between two signs.</summary>
    private const float PAINT_DISTANCE = .3f, INLAY_ROOM = .18f, PAINT_ROOM = 1.1f;

    /// <summary>How far above the foot of its corner a plinth may reach, in metres.</summary>
    private const float PLINTH = .4f;

    /// <summary>Metres from the edges of the plinth to a sign on it: where it looks best, and on narrow plinths.</summary>
    private static readonly float[] s_Inlays = [.44f, .35f, .28f];

    /// <summary>Metres from a corner along the edges of the plinth, where the corner itself has no room.</summary>
    private static readonly float[] s_Steps = [0, .35f, .7f, 1.05f, 1.4f];

    /// <summary>Towards the lower, the left and the right corner of a plinth, as the player sees it. Arms and flags reach further, but higher up.</summary>
    private static readonly Vector3[] s_Corners = [new(-1, -1, -1), new(-1, -1, 1), new(1, -1, -1)];

    private static readonly int s_Color = Shader.Property("_Color");

    /// <summary>Earth is paler than plinths, and a sign on it must not look like something that was left there.</summary>
    private static readonly Color s_OnGround = new(1.3f, 1.3f, 1.3f);

    private static readonly List<UpgradeBadge> s_All = [];

    [Authored] private SceneObject m_Badge = null!;

    /// <summary>The part of the badge that shrinks and grows.</summary>
    [Authored] private SceneObject m_Face = null!;
    [Authored] private SceneObject m_Paint = null!;

    private BuildingUnitPlayerBase? m_Unit;

    /// <summary>Points up on the screen, however the building is turned.</summary>
    private Quaternion m_PaintTurn;
    private double m_NextCheck;
    private int? m_Layout;

    /// <summary>Where no building covers the badge, the best place first.</summary>
    private Vector3[] m_Places = [];
    private Vector3 m_Place;
    private bool m_IsHidden = true;
    private float m_Size;

    static UpgradeBadge() => Host.OnReset(s_All.Clear);

    protected override void WhenEnabled() => s_All.Add(this);

    protected override void WhenDisabled() => s_All.Remove(this);

    protected override void WhenStarted()
    {
        m_Unit = Object.GetAbove<BuildingUnitPlayerBase>();
        m_PaintTurn = m_Paint.Transform.LocalRotation;
        foreach (Renderer renderer in m_Paint.GetAllBelow<Renderer>(inactive: true))
            renderer.CastShadows = false;

        // Many badges appear at once, and should not all do their checks in the same frame.
        m_NextCheck = Time.RealNow + Rng.Shared.Float(0, CHECK_INTERVAL);
    }

    protected override void EachFrame()
    {
        if (Time.RealNow >= m_NextCheck && m_Unit.Exists() && m_Unit.PlayerBuilding is { } building)
            Check(m_Unit, building);
        m_Size = Math.Clamp(m_Size + (Time.RealStep / CHANGE * (m_IsHidden ? -1 : 1)), 0, 1);
        m_Badge.Active = m_Size > 0;
        m_Face.Transform.LocalScale = new Vector3(m_Size);
    }

    private void Check(BuildingUnitPlayerBase unit, PlayerBuilding building)
    {
        m_NextCheck = Time.RealNow + CHECK_INTERVAL;
        if (HomeIsland.Current?.Layout is { } layout && layout != m_Layout && TopDownCameraManager.GetMainCamera() is { } camera)
        {
            m_Layout = layout;
            Place(unit, -camera.Transform.Forward);
        }

        bool isKey = KeyUpgrades.Contains(building);
        m_Paint.Active = !isKey;
        m_IsHidden = !isKey || PlayerBaseMoveManager.Instance?.SelectedBuilding != null || !FindPlace();
    }

    /// <summary>Markers keep their size on the screen, so what they cover changes with the zoom. The badge only moves while it is hidden.</summary>
    private bool FindPlace()
    {
        if (IsReadable(m_Place))
            return true;
        if (m_Size > 0)
            return false;
        int free = Array.FindIndex(m_Places, IsReadable);
        if (free < 0)
            return false;
        m_Badge.Transform.Position = m_Place = m_Places[free];
        return true;
    }

    private bool IsReadable(Vector3 place) => Array.IndexOf(m_Places, place) >= 0 && FindRoom(place) is var room
        && !ResourceCollectionMarker.IsShownAt(room) && !MarkerCover.IsUnderUI(room.Grow(HUD_GAP * Display.Height));

    private void Place(BuildingUnitPlayerBase unit, Vector3 toViewer)
    {
        Bounds[] others =
        [
            .. BuildingUnit.GetAllOnScreen().OfType<BuildingUnitPlayerBase>().Where(other => other != unit)
                .Select(static other => other.GetBody()).OfType<Bounds>(),
        ];
        BuildingShape shape = unit.ReadShape();
        Vector3[] corners = Array.ConvertAll(s_Corners, shape.FindTip);
        m_Places =
        [
            .. Enumerable.Range(0, corners.Length).Select(corner => Aside(corner, -INSET)).Append(shape.FindTip(Vector3.UnitY)).Where(IsFree)
                .Select(static place => place + (Vector3.UnitY * HEIGHT)),
        ];
        int[] seen = [.. Enumerable.Range(0, corners.Length).Where(i => IsFree(corners[i]))];
        Vector3? inlay = s_Steps.SelectMany(step => seen.SelectMany(corner => FindInlays(shape, corners[corner], s_Corners[corner], step)))
            .Where(IsFree).Cast<Vector3?>().FirstOrDefault();
        m_Paint.Transform.Position = inlay
            ?? seen.Select(Paint).Where(place => !IsPainted(place)).Cast<Vector3?>().FirstOrDefault() ?? Paint(seen.FirstOrDefault());
        m_Paint.Transform.Rotation = m_PaintTurn;
        foreach (Renderer renderer in m_Paint.GetAllBelow<Renderer>(inactive: true))
            renderer.Material?.SetColor(s_Color, inlay == null ? s_OnGround : Color.White);

        Vector3 Aside(int corner, float distance) => corners[corner] + (Vector3.Normalize(s_Corners[corner] with { Y = 0 }) * distance);
        Vector3 Paint(int corner) => Aside(corner, PAINT_DISTANCE) + (Vector3.UnitY * PAINT_HEIGHT);
        bool IsFree(Vector3 place) => !Array.Exists(others, other => other.Hit(place + (Vector3.UnitY * HEIGHT), toViewer) > 0);
    }

    /// <summary>Places on a plinth with room for a sign.</summary>
    /// <param name="outwards">Along both axes, from the middle to the corner.</param>
    /// <param name="step">Metres from the corner along either edge.</param>
    private static IEnumerable<Vector3> FindInlays(BuildingShape shape, Vector3 corner, Vector3 outwards, float step) =>
        from distance in s_Inlays
        from way in new[] { Vector3.UnitX, Vector3.UnitZ }
        let place = corner - ((outwards with { Y = 0 } * distance) + (outwards * way * step))
        let free = shape.FindFlat(place, INLAY_ROOM, corner.Y + PLINTH)
        where free != null
        select free.Value + (Vector3.UnitY * INLAY_HEIGHT);

    /// <summary>Whether another sign is so near that one couldn't read both.</summary>
    private bool IsPainted(Vector3 place) => s_All.Exists(other =>
        other != this && other.m_Layout != null && other.m_Paint.Active && Vector3.Distance(other.m_Paint.Transform.Position, place) < PAINT_ROOM);

    private static Rect FindRoom(Vector3 place)
    {
        if (TopDownCameraManager.GetMainCamera() is not { } camera)
            return default;
        Vector3 center = camera.ToScreen(place), side = camera.ToScreen(place + (camera.Transform.Right * ROOM));
        float room = side.X - center.X;
        return new Rect(center.X - room, center.Y - room, room * 2, room * 2);
    }
}
