namespace Ironvale.Game;

/// <summary>
/// The ruin of a building. Figures that cross it are drawn on top, or their feet and rings would sink into it.
/// </summary>
internal sealed class RuinFloor : Behaviour
{
    /// <summary>Places under a vehicle that can lift it, and how far they lie from its middle, as a fraction of half its width.</summary>
    private const int SIDES = 6;
    private const float WHEELBASE = .6f;

    /// <summary>Metres from the middle to the edge of the largest ruin that one can walk around.</summary>
    private const float SMALL = 2.8f;

    private static readonly List<RuinFloor> s_Ruins = [];

    private RuinRelief m_Relief = null!, m_Remains = null!;

    /// <summary>Metres by which its rubble has sunk into the ground.</summary>
    public float Sunk { get; set; }

    static RuinFloor() => Host.OnReset(s_Ruins.Clear);

    /// <param name="rubble">Has the ruin on it.</param>
    public static void Add(SceneObject rubble, Model intact)
    {
        var floor = rubble.Add<RuinFloor>();
        floor.m_Relief = DamagedModels.GetRelief(intact, rubble.Transform.Position);
        floor.m_Remains = DamagedModels.GetRemains(intact, rubble.Transform.Position).Relief;
    }

    /// <summary>Only the piece that stays is left above the ground.</summary>
    public void LoseRubble()
    {
        m_Relief = m_Remains;
        Sunk = 0;
    }

    /// <summary>Returns how far above the ground a figure is drawn.</summary>
    /// <param name="reach">Half of a vehicle's width. It rests on the highest rubble below it.</param>
    public static float GetHeight(Vector3 place, float reach = 0)
    {
        float highest = Measure(place);
        for (int i = 0; i < SIDES && reach > 0 && s_Ruins.Count > 0; i++)
            highest = MathF.Max(highest, Measure(place + ModelMaths.Around(i * 360f / SIDES, reach * WHEELBASE)));
        return highest;
    }

    /// <summary>Returns the way from small ruins, such as burning guns, to the ground beside them.</summary>
    /// <param name="room">Metres to keep from their edge.</param>
    public static Vector3 GetWayOff(Vector3 place, float room)
    {
        Vector3 way = Vector3.Zero;
        foreach (RuinFloor ruin in s_Ruins)
        {
            Vector3 apart = (place - ruin.Transform.Position) with { Y = 0 };
            float distance = apart.Length(), missing = ruin.m_Relief.Radius + room - distance;
            if (missing > 0 && distance > Core.Util.EPSILON && ruin.m_Relief.Radius <= SMALL)
                way += apart * (missing / distance);
        }

        return way;
    }

    protected override void WhenEnabled() => s_Ruins.Add(this);

    protected override void WhenDisabled() => s_Ruins.Remove(this);

    private static float Measure(Vector3 place)
    {
        float highest = 0;
        foreach (RuinFloor ruin in s_Ruins)
        {
            Vector3 apart = place - ruin.Transform.Position;
            if (MathF.Max(MathF.Abs(apart.X), MathF.Abs(apart.Z)) >= ruin.m_Relief.Reach)
                continue;
            Vector3 local = ruin.Transform.ToLocal(place);
            float scale = ruin.Transform.LocalScale.Y, rubble = ruin.m_Relief.GetHeight(local) * scale - ruin.Sunk;
            highest = MathF.Max(highest, ruin.Sunk > 0 ? MathF.Max(rubble, ruin.m_Remains.GetHeight(local) * scale) : rubble);
        }

        return highest;
    }
}
