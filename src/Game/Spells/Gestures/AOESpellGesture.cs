/*
 * Keeps one circle per drag on top of the inherited outlines. The circle is made by the first
 * OnDragging call, follows the pointer from then on and is destroyed by OnDragEnded, so a later
 * OnDragging builds a new one. Its colour is touched only when the spell's verdict on the position
 * changes.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Adds a circle of the spell's radius at the pointer: red where the spell would be refused, else green.</summary>
public class AOESpellGesture : HighlightSpellGesture
{
    public static readonly Color GREEN = Color.Parse("#7DFF7D");
    public static readonly Color RED = Color.Parse("#FF2028");

    /// <summary>A circle of radius 1 made of particles.</summary>
    public Template? m_TargetRadiusPrefab;

    public Material? m_TargetHightlightMaterial;

    private SceneObject? m_TargetRadiusIndicator;
    /// <summary>
    /// The verdict of the last drag frame. It outlives the circle, so it says nothing about the
    /// colour of a new one.
    /// </summary>
    private bool m_IsWasted;

    public override void OnSelected(BaseSpell spell, APBasePanel panel) => ShadeDeployZone(panel.IsSelected());

    public override void OnDragStarted(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        base.OnDragStarted(worldPos, spell, panel);
        m_TargetHightlightMaterial?.SetColor("_Color", GREEN);
    }

    public override void OnDragging(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        base.OnDragging(worldPos, spell, panel);
        if (!m_TargetRadiusPrefab.Exists())
            return;
        bool isNew = !m_TargetRadiusIndicator.Exists();
        if (isNew)
        {
            m_TargetRadiusIndicator = World.Copy(m_TargetRadiusPrefab);
            // The prefab has radius 1, so the scale is the radius itself: extents of 5 give a
            // circle of radius 5.
            m_TargetRadiusIndicator.Transform.LocalScale = new Vector3(spell.GetExtents().X);
        }

        bool isWasted = spell.IsWastedAt(worldPos);
        // A new circle is coloured even when the verdict equals the one left from the previous
        // drag.
        if (isNew || isWasted != m_IsWasted)
            Recolor(m_TargetRadiusIndicator!, isWasted ? RED : GREEN);
        m_IsWasted = isWasted;
        m_TargetRadiusIndicator!.Transform.Position = worldPos;
    }

    public override void OnDragEnded(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        base.OnDragEnded(worldPos, spell, panel);
        World.Destroy(m_TargetRadiusIndicator);
        m_TargetRadiusIndicator = null;
    }
}
