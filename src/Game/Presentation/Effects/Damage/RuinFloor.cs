namespace Ironvale.Game;

/// <summary>The ruin of a building. Figures that cross it are drawn on top, or their feet and rings would sink into it.</summary>
internal sealed class RuinFloor : Behaviour
{
    private static readonly List<RuinFloor> s_Ruins = [];

    private RuinRelief m_Relief = null!;
    private float m_Lift;

    static RuinFloor() => Host.OnReset(s_Ruins.Clear);

    /// <param name="rubble">Has the ruin on it.</param>
    /// <param name="lift">Metres from the ground to the rubble.</param>
    public static void Add(SceneObject rubble, Model intact, float lift)
    {
        var floor = rubble.Add<RuinFloor>();
        floor.m_Relief = DamagedModels.GetRelief(intact);
        floor.m_Lift = lift;
    }

    /// <summary>Returns how far above the ground a figure is drawn.</summary>
    public static float GetHeight(Vector3 place)
    {
        float highest = 0;
        foreach (RuinFloor ruin in s_Ruins)
        {
            float height = ruin.m_Relief.GetHeight(ruin.Transform.ToLocal(place));
            highest = MathF.Max(highest, height > 0 ? height + ruin.m_Lift : 0);
        }

        return highest;
    }

    protected override void WhenEnabled() => s_Ruins.Add(this);

    protected override void WhenDisabled() => s_Ruins.Remove(this);
}
