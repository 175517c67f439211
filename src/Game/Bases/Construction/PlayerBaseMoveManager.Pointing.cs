/*
 * Looks up the building under the pointer at intervals and moves the rim light only when the
 * result changes.
 */
namespace Ironvale.Game;

/// <summary>Lights the rim of the building that a click would select.</summary>
public sealed partial class PlayerBaseMoveManager
{
    private const int FRAMES_PER_QUERY = 4;

    private PlayerBuilding? m_Pointed;
    private int m_PointingSlice;

    private void UpdatePointed()
    {
        // With 4 on the counter, steps of 1 give three early returns and a query on the fourth
        // call.
        m_PointingSlice -= Time.Beats;
        if (m_PointingSlice > 0)
            return;
        m_PointingSlice = FRAMES_PER_QUERY;
        PlayerBuilding? pointed = FindPointed();
        if (pointed == m_Pointed)
            return;

        // A selected building has its own highlight.
        if (m_Pointed != SelectedBuilding)
            Light(m_Pointed, ShaderHighlightColor.None);
        Light(pointed, ShaderHighlightColor.Building_Select);
        // Once the lit building is selected, the query yields null, so it is forgotten here with
        // its highlight left alone.
        m_Pointed = pointed;
    }

    /// <summary>
    /// Null puts out the current light, as when a press begins or the pointer moves onto the UI.
    /// </summary>
    private PlayerBuilding? FindPointed()
    {
        if (!Pointer.InWindow || Pointer.Held || Pointer.OverUI || IsPlacing || Pointer.Touches.Count > 0)
            return null;
        PlayerBuilding? building = ScreenBuildingCollision(Pointer.Position);
        return building == SelectedBuilding || building?.GetData().m_Unselectable == true ? null : building;
    }

    private static void Light(PlayerBuilding? building, ShaderHighlightColor color)
    {
        if (building?.GetUnit() is { } unit)
            ShaderAnimationBehaviour.Highlight(unit.Object, color);
    }
}
