/*
 * Runs two previews side by side: the unit marker follows the pointer for the whole drag, while
 * the inherited circle and outlines come and go with the validity of the drop. It does so by
 * calling the base's OnDragStarted and OnDragEnded in the middle of a drag whenever validity
 * flips.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Previews the unit that a spell places, and shows the area circle only where that unit may be dropped.</summary>
public sealed class DeploySpellGesture : AOESpellGesture
{
    private readonly UnitPlacementMarker m_UnitPlacement = new();
    /// <summary>
    /// Validity in the last drag frame. It starts as true because OnDragStarted has already started
    /// the base's feedback.
    /// </summary>
    private bool m_Valid = true;
    private MovementElement m_DeployElement = MovementElement.Unassigned;
    private bool m_FreeDeploy;

    /// <summary>A copy that shades the zones of one spell's unit; the shared asset stays as it is.</summary>
    public DeploySpellGesture WithDeployment(MovementElement element, bool freeDeploy)
    {
        DeploySpellGesture copy = World.Copy(this);
        copy.m_DeployElement = element;
        copy.m_FreeDeploy = freeDeploy;
        return copy;
    }

    public override void OnSelected(BaseSpell spell, APBasePanel panel) => ShadeDeployZone(panel.IsSelected(), m_DeployElement, m_FreeDeploy);

    public override void OnDragStarted(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        base.OnDragStarted(worldPos, spell, panel);
        m_UnitPlacement.Instantiate(spell.GetUnitID(), RankupData.NO_RANK, 1, worldPos, null, 0);
        m_Valid = true;
    }

    public override void OnDragging(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        if (m_UnitPlacement.HasInstance())
            m_UnitPlacement.GetTransform()!.Position = worldPos;
        // Stays at the pointer when the spell's unit has no SoldierData, which also counts as
        // valid; otherwise UpdateDropZone sets it.
        Vector3 gridCenter = worldPos;
        bool valid = DBManager.Tables.GetUnitData(spell.GetUnitID()) is not SoldierData soldier
            || DeployZoneManager.Get()!.UpdateDropZone(worldPos, soldier, out gridCenter, m_FreeDeploy);
        // Calls the base versions, so the unit marker is neither created again nor destroyed.
        // Going from valid to invalid removes the circle once, and further invalid frames only
        // tint the unit.
        if (valid && !m_Valid)
            base.OnDragStarted(gridCenter, spell, panel);
        else if (!valid && m_Valid)
            base.OnDragEnded(gridCenter, spell, panel);
        m_Valid = valid;
        if (!valid)
        {
            m_UnitPlacement.InvalidColor();
            return;
        }

        m_UnitPlacement.RestoreColor();
        base.OnDragging(gridCenter, spell, panel);
    }

    public override void OnDragEnded(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        base.OnDragEnded(worldPos, spell, panel);
        m_UnitPlacement.Destroy();
    }
}
