using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>A way around the y axis, for bands that wind around whoever a spell holds, whose radius is 1 m.</summary>
/// <param name="Start">Degrees around the axis.</param>
/// <param name="Turn">Degrees from the start to the end.</param>
/// <param name="Low">The radius at the start.</param>
/// <param name="High">The radius at the end.</param>
/// <param name="Foot">The height at the start.</param>
/// <param name="Top">The height at the end.</param>
/// <param name="Leap">By how much it zigzags up and down, like lightning.</param>
internal readonly record struct Spiral(float Start, float Turn, float Low, float High, float Foot, float Top, float Leap = 0)
{
    private const int STEPS = 26;

    /// <summary>Degrees that one step covers at most.</summary>
    private const float STEP = 15;

    /// <summary>Builds an upright band with stripes along it, which is narrow at both ends, and seen from both sides.</summary>
    /// <param name="width">Half of it, where it is widest.</param>
    /// <param name="color">By the way from the start to the end, from 0 to 1, and by the number of the stripe from below.</param>
    public void Wind(MeshBuilder m, float width, int stripes, Func<float, int, Vector3> color) =>
        m.Band(Math.Max(STEPS, (int)(Turn / STEP)), width, stripes, Edge, color);

    public Vector3 At(float t)
    {
        const int FLANK = 2;
        float angle = Start + Turn * t, radius = float.Lerp(Low, High, t), zigzag = MathF.Abs(t * STEPS / FLANK % 2 - 1) * 2 - 1;
        return V(Cos(angle) * radius, float.Lerp(Foot, Top, t) + Leap * zigzag, Sin(angle) * radius);
    }

    private Vector3 Edge(float t, float width) => At(t) + V(0, width * MathF.Sqrt(MathF.Sin(MathF.PI * float.Lerp(.02f, .98f, t))), 0);
}
