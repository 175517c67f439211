using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Outlines the units that the spell would affect at the pointer.</summary>
public class HighlightSpellGesture : BaseSpellGesture
{
    private readonly TargetHighlights m_Targets = new(UnitSelection.HighlightColor.SpellTargeting_Green);
    private bool m_TargetCountChanged;

    public IReadOnlyList<Unit> GetTargets() => m_Targets.Targets;

    /// <summary>Whether the last drag frame changed the targets from none to some, or back.</summary>
    public bool HasTargetCountChanged() => m_TargetCountChanged;

    public override void OnDragStarted(Vector3 worldPos, BaseSpell spell, APBasePanel panel) => ClearHighlights();

    public override void OnDragging(Vector3 worldPos, BaseSpell spell, APBasePanel panel) =>
        m_TargetCountChanged = m_Targets.Update(spell as ISpellTargeting, worldPos);

    public override void OnDragEnded(Vector3 worldPos, BaseSpell spell, APBasePanel panel) => ClearHighlights();

    protected void ClearHighlights() => m_Targets.Clear();
}
