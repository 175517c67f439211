namespace Ironvale.Game;

/// <summary>The ruin of a building. Figures that cross it are drawn on top, or their feet and rings would sink into it.</summary>
internal sealed class RuinFloor : Behaviour
{
    /// <summary>Places under a vehicle that can lift it, and how far they lie from its middle, as a fraction of half its width.</summary>
    private const int SIDES = 6;
    private const float WHEELBASE = .6f;

    private static readonly List<RuinFloor> s_Ruins = [];

    private RuinRelief m_Relief = null!;

    static RuinFloor() => Host.OnReset(s_Ruins.Clear);

    /// <param name="rubble">Has the ruin on it.</param>
    public static void Add(SceneObject rubble, Model intact)
    {
        var floor = rubble.Add<RuinFloor>();
        floor.m_Relief = DamagedModels.GetRelief(intact);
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

    protected override void WhenEnabled() => s_Ruins.Add(this);

    protected override void WhenDisabled() => s_Ruins.Remove(this);

    private static float Measure(Vector3 place)
    {
        float highest = 0;
        foreach (RuinFloor ruin in s_Ruins)
            highest = MathF.Max(highest, ruin.m_Relief.GetHeight(ruin.Transform.ToLocal(place)));
        return highest;
    }
}
