using Ironvale.Game.Island;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// The badge on a building that can be upgraded: large and bright on the few whose upgrade matters most, a faint mark elsewhere. It is fixed to a
/// corner of the plinth that no other building covers, or else to the roof. Where even that is covered, it would seem to belong to the building in
/// front, and is hidden; so it is under the HUD, and while a building is selected, whose plate and upgrade button it would compete with. From afar
/// only the large ones are shown, as nobody could read the others.
/// </summary>
public sealed class UpgradeBadge : Behaviour
{
    /// <summary>Seconds between two checks, and for shrinking and growing.</summary>
    private const float CHECK_INTERVAL = .15f, CHANGE = .15f;

    /// <summary>How much room it needs around it, in metres. Icons and counters reach beyond the plates of the HUD.</summary>
    private const float ROOM = .9f;

    /// <summary>Height above the plinth's corner in metres.</summary>
    private const float HEIGHT = .05f;

    /// <summary>How far out the camera may be for the small ones.</summary>
    private const float FAR = .75f;

    /// <summary>Towards the lower, the left and the right corner of a plinth, as the player sees it. Arms and flags reach further, but higher up.</summary>
    private static readonly Vector3[] s_Corners = [new(-1, -1, -1), new(-1, -1, 1), new(1, -1, -1)];

    [Authored] private SceneObject m_Face = null!;
    [Authored] private SceneObject m_Small = null!;
    [Authored] private SceneObject m_Large = null!;

    private BuildingUnitPlayerBase? m_Unit;
    private double m_NextCheck;
    private int? m_Layout;
    private bool m_IsCovered;
    private bool m_IsHidden = true;
    private float m_Size;

    protected override void WhenStarted()
    {
        m_Unit = Object.GetAbove<BuildingUnitPlayerBase>();

        // Many badges appear at once, and should not all do their checks in the same frame.
        m_NextCheck = Time.RealNow + Rng.Shared.Float(0, CHECK_INTERVAL);
    }

    protected override void EachFrame()
    {
        if (Time.RealNow >= m_NextCheck && m_Unit.Exists() && m_Unit.PlayerBuilding is { } building)
            Check(m_Unit, building);
        m_Size = Math.Clamp(m_Size + (Time.RealStep / CHANGE * (m_IsHidden ? -1 : 1)), 0, 1);
        m_Face.Active = m_Size > 0;
        m_Face.Transform.LocalScale = new Vector3(m_Size);
    }

    private void Check(BuildingUnitPlayerBase unit, PlayerBuilding building)
    {
        m_NextCheck = Time.RealNow + CHECK_INTERVAL;
        if (HomeIsland.Current?.Layout is { } layout && layout != m_Layout && TopDownCameraManager.GetMainCamera() is { } camera)
        {
            m_Layout = layout;
            Vector3? place = FindPlace(unit, -camera.Transform.Forward);
            m_IsCovered = !place.HasValue;
            Transform.Position = place ?? Transform.Position;
        }

        Rect room = FindRoom();
        m_Large.Active = KeyUpgrades.Contains(building);
        m_Small.Active = !m_Large.Active;
        m_IsHidden = m_IsCovered || PlayerBaseMoveManager.Instance?.SelectedBuilding != null
            || (m_Small.Active && TopDownCameraManager.Get()?.ZoomShare > FAR) || MarkerCover.IsUnderUI(room);
    }

    private static Vector3? FindPlace(BuildingUnitPlayerBase unit, Vector3 toViewer)
    {
        Bounds[] others =
        [
            .. BuildingUnit.GetAllOnScreen().OfType<BuildingUnitPlayerBase>().Where(other => other != unit)
                .Select(static other => other.GetBody()).OfType<Bounds>(),
        ];
        IEnumerable<Vector3> places =
        [
            .. s_Corners.Select(corner => unit.FindTip(corner) + (Vector3.UnitY * HEIGHT)), unit.FindTip(Vector3.UnitY),
        ];
        return places.Select(place => (Vector3?)(unit.Transform.Position + place))
            .FirstOrDefault(place => !Array.Exists(others, other => other.Hit(place!.Value, toViewer) > 0));
    }

    private Rect FindRoom()
    {
        if (TopDownCameraManager.GetMainCamera() is not { } camera)
            return default;
        Vector3 center = camera.ToScreen(Transform.Position), side = camera.ToScreen(Transform.Position + (camera.Transform.Right * ROOM));
        float room = side.X - center.X;
        return new Rect(center.X - room, center.Y - room, room * 2, room * 2);
    }
}
