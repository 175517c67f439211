namespace Ironvale.Game;

/// <summary>Lets a building have holes while somebody is behind it.</summary>
internal sealed class BuildingCutaway : Behaviour
{
    /// <summary>Seconds until the last hole has closed: it stays open for a while when nobody is hidden any more.</summary>
    private const float CLOSING = .9f;

    private readonly List<PooledRenderer> m_Parts = [];
    private double m_End;

    /// <summary>Call it in each frame in which the building hides somebody.</summary>
    public static void Show(BuildingUnit building)
    {
        if (!building.Exists())
            return;
        BuildingCutaway cutaway = building.Get<BuildingCutaway>() ?? building.Object.Add<BuildingCutaway>();
        cutaway.m_End = Time.Now + CLOSING;
        if (cutaway.m_Parts.Count > 0)
            return;
        building.Object.CollectBelow(cutaway.m_Parts);
        cutaway.Mark(true);
    }

    protected override void EachFrame()
    {
        if (m_Parts.Count == 0 || Time.Now < m_End)
            return;
        Mark(false);
        m_Parts.Clear();
    }

    private void Mark(bool isCutAway)
    {
        foreach (PooledRenderer part in m_Parts)
            part.IsCutAway = isCutAway;
    }
}
