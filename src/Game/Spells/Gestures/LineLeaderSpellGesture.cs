/*
 * The marker lives from selection to deselection, not just for one drag. Selecting the card
 * creates it facing the way the hero faces, OnDragging turns it towards the pointer, and OnUpdate
 * keeps it on the hero as he moves. Until the first drag, OnUpdate also supplies the target
 * outlines.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows a line from the hero towards the pointer, for spells that strike along a line.</summary>
public sealed class LineLeaderSpellGesture : HighlightSpellGesture
{
    /// <summary>A marker one metre wide and long, pointing along +z.</summary>
    public Template? m_TemplatePrefab;

    private Transform? m_Template;
    /// <summary>
    /// Set by the first drag and reset only on selection, so the direction last dragged is kept
    /// after the pointer is released.
    /// </summary>
    private bool m_DragStarted;

    private static Unit? Leader => UnitManager.Get()?.GetLeader();

    public override void OnSelected(BaseSpell spell, APBasePanel panel)
    {
        if (!panel.IsSelected())
        {
            TargetHighlights.Highlight(Leader, UnitSelection.HighlightColor.None);
            World.Destroy(m_Template?.Object);
            m_Template = null;
            ClearHighlights();
            return;
        }

        m_DragStarted = false;
        TargetHighlights.Highlight(Leader, UnitSelection.HighlightColor.SpellTargeting_Green);
        // An existing marker is left as it is, so selecting again does not undo its direction.
        if (CreateMarker(spell) && Leader is { } leader)
            m_Template!.Rotation = Maths.Look(leader.GetRootTransform().Forward, Vector3.UnitY);
    }

    public override void OnDragStarted(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        base.OnDragStarted(worldPos, spell, panel);
        // Does nothing when selection has already made the marker.
        CreateMarker(spell);
        m_DragStarted = true;
    }

    public override void OnDragging(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        base.OnDragging(worldPos, spell, panel);
        if (m_Template.Exists() && Leader is { } leader)
            m_Template.Rotation = Maths.Look(worldPos - leader.GetRootPosition(), Vector3.UnitY);
    }

    /// <summary>Marker and highlights stay until the card is deselected.</summary>
    public override void OnDragEnded(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
    }

    public override void OnUpdate(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        if (!m_Template.Exists() || !panel.IsSelected() || Leader is not { } leader)
            return;
        // Queries as if the pointer were just ahead of the hero. The base version is called
        // because the override here would also turn the marker.
        if (!m_DragStarted)
            base.OnDragging(leader.GetCenter() + leader.GetRootTransform().Forward, spell, panel);
        m_Template.Position = leader.GetCenter();
    }

    /// <returns>True when a new marker was created.</returns>
    private bool CreateMarker(BaseSpell spell)
    {
        if (m_Template.Exists() || !m_TemplatePrefab.Exists())
            return false;
        Vector2 extents = spell.GetExtents();
        m_Template = World.Copy(m_TemplatePrefab).Transform;
        // The marker measures one metre, so extents of (2, 8) make it 2 wide and 8 long.
        m_Template.LocalScale = new Vector3(extents.X, 1, extents.Y);
        return true;
    }
}
