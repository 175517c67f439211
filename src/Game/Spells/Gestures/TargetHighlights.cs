namespace Ironvale.Game;

/// <summary>Keeps the outlines on the units under a dragged spell up to date, querying only every fourth frame.</summary>
internal sealed class TargetHighlights(UnitSelection.HighlightColor color)
{
    private const int FRAMES_PER_QUERY = 4;

    private int m_TimeSlice;

    public List<Unit> Targets { get; } = new(10);

    public static void Highlight(Unit? unit, UnitSelection.HighlightColor color)
    {
        if (unit.Exists())
            UnitSelection.SetColor(unit.Object, color);
    }

    /// <returns>True when the targets changed from none to some, or back.</returns>
    public bool Update(ISpellTargeting? spell, Vector3 position)
    {
        m_TimeSlice -= Time.Beats;
        if (m_TimeSlice > 0 || spell == null)
            return false;
        m_TimeSlice = FRAMES_PER_QUERY;
        List<Unit> found = spell.GetTargets(position);
        foreach (Unit unit in Targets)
        {
            if (!found.Contains(unit))
                Highlight(unit, UnitSelection.HighlightColor.None);
        }

        foreach (Unit unit in found)
        {
            if (!Targets.Contains(unit))
                Highlight(unit, color);
        }

        bool changed = Targets.Count == 0 != (found.Count == 0);
        Targets.Clear();
        Targets.AddRange(found);
        return changed;
    }

    public void Clear()
    {
        foreach (Unit unit in Targets)
            Highlight(unit, UnitSelection.HighlightColor.None);
        Targets.Clear();
        m_TimeSlice = 0;
    }
}
