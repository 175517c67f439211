namespace Ironvale.Game;

/// <summary>A building breaks into large pieces, which fall and come to rest as its ruin.</summary>
internal sealed class Collapse : Behaviour
{
    /// <summary>Seconds in which it only shakes and bursts.</summary>
    private const float CRACK = .1f;

    /// <summary>Degrees to each side by which it turns while it falls, at most. What stays still has to fit the outline of its plot.</summary>
    private const float TURN = 6;

    private FragmentFall[] m_Falls = [];
    private SkinnedRenderer m_Pieces = null!;
    private SkinnedRenderer[] m_Building = [];
    private SkinnedRenderer? m_Ruin;
    private Quaternion m_Upright, m_Lying;
    private double m_Begin;
    private float m_Duration;

    /// <param name="building">It stands until then.</param>
    /// <param name="intact">Its model without damage.</param>
    /// <param name="delay">Seconds until it gives way, if it takes longer than others.</param>
    public static Collapse Begin(SceneObject building, Model intact, float delay = 0)
    {
        (Model model, IReadOnlyList<Fragment> fragments) = DamagedModels.GetPieces(intact, building.Transform.Position);
        SceneObject place = World.Create("Collapse");
        place.Transform.Position = building.Transform.Position;
        place.Transform.Rotation = building.Transform.Rotation;
        var collapse = place.Add<Collapse>();
        collapse.m_Upright = place.Transform.Rotation;
        collapse.m_Lying = FallenHeadquarters.Fits(intact) ? place.Transform.Rotation : Turn(place.Transform);
        collapse.m_Pieces = place.Add<SkinnedRenderer>();
        collapse.m_Pieces.Model = model;
        collapse.m_Pieces.Enabled = false;
        collapse.m_Building = [.. building.GetAllBelow<SkinnedRenderer>()];
        collapse.m_Falls = [.. fragments.Select(static fragment => new FragmentFall(fragment))];
        collapse.m_Duration = collapse.m_Falls.Max(static fall => fall.Duration);
        collapse.m_Begin = Time.Now + MathF.Max(delay, CRACK);
        return collapse;
    }

    /// <summary>Returns how the ruin of a building lies.</summary>
    public static Quaternion Turn(Transform building)
    {
        float chance = ModelMaths.Chance((int)MathF.Floor(building.Position.Z * 2), (int)MathF.Floor(building.Position.X * 2));
        return building.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(TURN * (2 * chance - 1)));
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
        Transform.Rotation = Quaternion.Slerp(m_Upright, m_Lying, Maths.Smooth(0, m_Duration, seconds));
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
