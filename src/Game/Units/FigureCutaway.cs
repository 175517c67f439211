namespace Ironvale.Game;

/// <summary>Makes the buildings that hide a figure see-through around it.</summary>
internal sealed class FigureCutaway(Unit unit, FigureCover cover)
{
    /// <summary>Seconds in which it opens and closes.</summary>
    private const float OPENING = .2f;

    /// <summary>Seconds for which it stays open at least, and those after the figure has come out.</summary>
    private const float LASTING = .6f, LINGERING = .25f;

    /// <summary>Half its width, as a fraction of a person's height and of a vehicle's width, and the height of its middle.</summary>
    private const float HEIGHT_SHARE = .64f, WIDTH_SHARE = .6f, MIDDLE = .4f;

    /// <summary>The hidden fraction of the figure from which on it opens, and below which it closes.</summary>
    private const float LOST = .27f, FOUND = .14f;

    /// <summary>How much more of it has to be hidden on a full field, where nobody looks for a single one.</summary>
    private const float IF_FULL = .4f;

    private float m_Share;
    private double m_End;

    /// <summary>Whether a building hides a part of the figure, or is still see-through.</summary>
    public bool IsNeeded => m_Share > 0 || cover.Share > 0;

    /// <param name="isThere">False once the figure has fallen.</param>
    public void Update(bool isThere)
    {
        if (isThere && cover.Share > (m_Share > 0 ? FOUND : LOST) + IF_FULL * FigureCrowd.GetFullness())
            KeepOpen();
        m_Share = Maths.MoveTowards(m_Share, isThere && Time.Now < m_End ? 1 : 0, Time.Step / OPENING);
        if (!IsNeeded || m_Share == 0 && !isThere)
            return;
        float height = unit.GetDrawHeight(), radius = MathF.Max(height * HEIGHT_SHARE, unit.GetDrawWidth() * WIDTH_SHARE);
        Cutaways.Add(unit.GetDrawnPosition() + Vector3.UnitY * (height * MIDDLE), radius, Maths.Smooth(0, 1, m_Share));
        foreach (BuildingUnit building in cover.Hiding)
            BuildingCutaway.Show(building);
    }

    private void KeepOpen() => m_End = Math.Max(m_End, Time.Now + (m_Share > 0 ? LINGERING : LASTING));
}
