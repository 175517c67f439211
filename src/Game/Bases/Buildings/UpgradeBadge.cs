using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// The badge on a building that can be upgraded: large where the upgrade matters most, small elsewhere. It is hidden under the HUD, and on the
/// selected building, which has an upgrade button.
/// </summary>
public sealed class UpgradeBadge : Behaviour
{
    /// <summary>Seconds between two checks, and for shrinking and growing.</summary>
    private const float CHECK_INTERVAL = .15f, CHANGE = .15f;

    /// <summary>How much room it needs around it, in metres. Icons and counters reach beyond the plates of the HUD.</summary>
    private const float ROOM = .9f;

    [Authored] private SceneObject m_Face = null!;
    [Authored] private SceneObject m_Small = null!;
    [Authored] private SceneObject m_Large = null!;

    private PlayerBuilding? m_Building;
    private double m_NextCheck;
    private bool m_IsHidden = true;
    private float m_Size;

    protected override void WhenStarted()
    {
        m_Building = Object.GetAbove<BuildingUnitPlayerBase>()?.PlayerBuilding;

        // Many badges appear at once, and should not all do their checks in the same frame.
        m_NextCheck = Time.RealNow + Rng.Shared.Float(0, CHECK_INTERVAL);
    }

    protected override void EachFrame()
    {
        if (m_Building != null && Time.RealNow >= m_NextCheck)
            Check(m_Building);
        m_Size = Math.Clamp(m_Size + (Time.RealStep / CHANGE * (m_IsHidden ? -1 : 1)), 0, 1);
        m_Face.Active = m_Size > 0;
        m_Face.Transform.LocalScale = new Vector3(m_Size);
    }

    private void Check(PlayerBuilding building)
    {
        m_NextCheck = Time.RealNow + CHECK_INTERVAL;
        m_IsHidden = building == PlayerBaseMoveManager.Instance?.SelectedBuilding || MarkerCover.IsUnderUI(FindPlace());
        m_Large.Active = PlayerBaseConstructionManager.IsKeyUpgrade(building);
        m_Small.Active = !m_Large.Active;
    }

    private Rect FindPlace()
    {
        if (TopDownCameraManager.GetMainCamera() is not { } camera)
            return default;
        Vector3 center = camera.ToScreen(Transform.Position), side = camera.ToScreen(Transform.Position + (camera.Transform.Right * ROOM));
        float room = side.X - center.X;
        return new Rect(center.X - room, center.Y - room, room * 2, room * 2);
    }
}
