namespace Ironvale.Game;

/// <summary>Opens a round hole in the buildings that hide a figure. It shows the whole of it, and the ground it stands on.</summary>
internal sealed class FigureCutaway(Unit unit, FigureCover cover)
{
    /// <summary>Seconds in which it opens and closes.</summary>
    private const float OPENING = .15f;

    /// <summary>Half its width, as a fraction of a person's height and of a vehicle's width, and the height of its middle.</summary>
    private const float HEIGHT_SHARE = .66f, WIDTH_SHARE = .6f, MIDDLE = .37f;

    /// <summary>The hidden fraction of the figure from which on it opens, and below which it closes. Whose legs are hidden would stand on a roof.</summary>
    private const float LOST = .12f, FOUND = .05f;

    private float m_Share;

    /// <param name="isThere">False once the figure has fallen.</param>
    public void Update(bool isThere)
    {
        bool isNeeded = isThere && cover.Share > (m_Share > 0 ? FOUND : LOST);
        m_Share = Maths.MoveTowards(m_Share, isNeeded ? 1 : 0, Time.Step / OPENING);
        if (m_Share == 0)
            return;
        float height = unit.GetDrawHeight(), radius = MathF.Max(height * HEIGHT_SHARE, unit.GetDrawWidth() * WIDTH_SHARE);
        Cutaways.Add(unit.GetDrawnPosition() + Vector3.UnitY * (height * MIDDLE), radius * Maths.Smooth(0, 1, m_Share));
        foreach (BuildingUnit building in cover.Hiding)
            BuildingCutaway.Show(building);
    }
}
