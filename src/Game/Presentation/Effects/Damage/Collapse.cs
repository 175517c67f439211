namespace Ironvale.Game;

/// <summary>A building breaks into large pieces, which fall and come to rest as its ruin.</summary>
internal sealed class Collapse : Behaviour
{
    /// <summary>Seconds in which it only shakes and bursts.</summary>
    private const float CRACK = .1f;

    private FragmentFall[] m_Falls = [];
    private SkinnedRenderer m_Pieces = null!;
    private SkinnedRenderer[] m_Building = [];
    private SkinnedRenderer? m_Ruin;
    private double m_Begin;
    private float m_Duration;

    /// <summary>Returns null for a headquarters, which has a fall of its own.</summary>
    public static Collapse? Begin(SceneObject building, Model intact)
    {
        if (DamagedModels.GetPieces(intact, building.Transform.Position) is not var (model, fragments))
            return null;
        SceneObject place = World.Create("Collapse");
        place.Transform.Position = building.Transform.Position;
        place.Transform.Rotation = building.Transform.Rotation;
        var collapse = place.Add<Collapse>();
        collapse.m_Pieces = place.Add<SkinnedRenderer>();
        collapse.m_Pieces.Model = model;
        collapse.m_Pieces.Enabled = false;
        collapse.m_Building = [.. building.GetAllBelow<SkinnedRenderer>()];
        collapse.m_Falls = [.. fragments.Select(static fragment => new FragmentFall(fragment))];
        collapse.m_Duration = collapse.m_Falls.Max(static fall => fall.Duration);
        collapse.m_Begin = Time.Now + CRACK;
        return collapse;
    }

    /// <summary>Shows the ruin as soon as all pieces lie still.</summary>
    public void Precede(SkinnedRenderer ruin)
    {
        m_Ruin = ruin;
        ruin.Enabled = false;
    }

    protected override void EachFrame()
    {
        float seconds = (float)(Time.Now - m_Begin);
        if (seconds < 0)
            return;
        if (!m_Pieces.Enabled)
            Break();
        for (int i = 0; i < m_Falls.Length; i++)
            m_Falls[i].Place(m_Pieces.Joints[i], seconds);
        if (seconds < m_Duration)
            return;
        if (m_Ruin.Exists())
            m_Ruin!.Enabled = true;
        World.Destroy(Object);
    }

    private void Break()
    {
        m_Pieces.Enabled = true;
        foreach (SkinnedRenderer part in m_Building.Where(static part => part.Exists()))
            part.Enabled = false;
        m_Building = [];
    }
}
