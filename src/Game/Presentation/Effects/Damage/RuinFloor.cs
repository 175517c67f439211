namespace Ironvale.Game;

/// <summary>The ruin of a building. Figures that cross it are drawn on top, or their feet and rings would sink into it.</summary>
internal sealed class RuinFloor : Behaviour
{
    /// <summary>Metres from the ground to the top of most of the rubble.</summary>
    private const float HEIGHT = .55f;

    /// <summary>Metres outside the ruin over which figures climb it.</summary>
    private const float SLOPE = .5f;

    private static readonly List<RuinFloor> s_Ruins = [];

    private Vector2 m_HalfSize;

    static RuinFloor() => Host.OnReset(s_Ruins.Clear);

    /// <param name="rubble">Lies in the middle of the ruin.</param>
    /// <param name="size">The destroyed building's dimensions.</param>
    public static void Add(SceneObject rubble, Vector2 size) => rubble.Add<RuinFloor>().m_HalfSize = size / 2;

    /// <summary>Returns how far above the ground a figure is drawn.</summary>
    public static float GetHeight(Vector3 place)
    {
        float highest = 0;
        foreach (RuinFloor ruin in s_Ruins)
        {
            Vector3 apart = Vector3.Abs(place - ruin.Transform.Position);
            float outside = MathF.Max(apart.X - ruin.m_HalfSize.X, apart.Z - ruin.m_HalfSize.Y);
            highest = MathF.Max(highest, HEIGHT * Maths.Clamp01(1 - outside / SLOPE));
        }

        return highest;
    }

    protected override void WhenEnabled() => s_Ruins.Add(this);

    protected override void WhenDisabled() => s_Ruins.Remove(this);
}
