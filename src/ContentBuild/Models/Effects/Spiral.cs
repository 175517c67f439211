using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>A way around the y axis, for bands that wind around whoever a spell holds, whose radius is 1 m.</summary>
/// <param name="Start">Degrees around the axis.</param>
/// <param name="Turn">Degrees from the start to the end.</param>
/// <param name="Low">The radius at the start.</param>
/// <param name="High">The radius at the end.</param>
/// <param name="Foot">The height at the start.</param>
/// <param name="Top">The height at the end.</param>
internal readonly record struct Spiral(float Start, float Turn, float Low, float High, float Foot, float Top)
{
    private const int STEPS = 26;

    /// <summary>Builds an upright band that is narrow at both ends, and seen from both sides.</summary>
    /// <param name="width">Half of it, where it is widest.</param>
    /// <param name="color">By the way from the start to the end, from 0 to 1.</param>
    public void Wind(MeshBuilder m, float width, Func<float, Vector3> color)
    {
        for (int i = 0; i < STEPS; i++)
        {
            float from = (float)i / STEPS, to = (i + 1f) / STEPS;
            m.Sheet(Edge(from, -width), Edge(to, -width), Edge(to, width), Edge(from, width), color(from));
        }
    }

    public Vector3 At(float t)
    {
        float angle = Start + Turn * t, radius = float.Lerp(Low, High, t);
        return V(Cos(angle) * radius, float.Lerp(Foot, Top, t), Sin(angle) * radius);
    }

    private Vector3 Edge(float t, float width) => At(t) + V(0, width * MathF.Sqrt(MathF.Sin(MathF.PI * float.Lerp(.02f, .98f, t))), 0);
}
