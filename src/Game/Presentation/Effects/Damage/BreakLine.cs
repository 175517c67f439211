using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// The jagged height up to which a ruin is left standing. It is highest in the corner furthest from the camera, where walls hide neither the rubble
/// before them nor the soldiers on it.
/// </summary>
internal sealed class BreakLine : IBreak
{
    /// <summary>Degrees from the x axis to the corner furthest from the camera, and by which buildings differ.</summary>
    private const float AWAY = 90 - GameView.HEADING, SPREAD = 30;

    /// <summary>Metres. Nothing is left in front, or the rest of the walls would still outline the building.</summary>
    private const float FRONT = -.1f, LOWEST = .7f, HIGHEST = 1.3f;

    private const float LOWEST_FALLEN = .7f, HIGHEST_FALLEN = 1.2f;

    /// <summary>Shares of the building's height.</summary>
    private const float LEFT = .4f, LYING = .45f;

    /// <summary>How much of a wall can be missing between two peaks.</summary>
    private const float JAGGEDNESS = .35f;

    /// <summary>Gaps are this wide, in metres.</summary>
    private const float GAP = .3f;

    private readonly Vector2 m_Back;
    private readonly int m_Seed;

    /// <param name="name">Buildings of the same size break differently.</param>
    public BreakLine(string name, Bounds intact)
    {
        m_Seed = name.Sum(static letter => letter);
        float turn = AWAY + SPREAD * (Chance(m_Seed, 1) - .5f);
        m_Back = V(Cos(turn), Sin(turn)) / (MathF.Max(intact.Size.X, intact.Size.Z) / 2);
        Highest = Math.Clamp(intact.Size.Y * LEFT, LOWEST, HIGHEST);
        HighestFallen = Math.Clamp(intact.Size.Y * LYING, LOWEST_FALLEN, HIGHEST_FALLEN);
    }

    /// <summary>What still stands reaches so high.</summary>
    public float Highest { get; }

    /// <summary>What lies before the walls, where soldiers cross it, reaches so high.</summary>
    public float HighestFallen { get; }

    public float GetDistance(Vector3 place) => place.Y - GetHeight(place);

    public float GetHeight(Vector3 place)
    {
        float back = Maths.Smooth(.02f, .62f, Vector2.Dot(m_Back, V(place.X, place.Z)));
        float gap = JAGGEDNESS * Chance((int)MathF.Round(place.X / GAP) + m_Seed, (int)MathF.Round(place.Z / GAP));
        return float.Lerp(FRONT, Highest, back * (1 - gap));
    }
}
