using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>The jagged height above which a fallen body is burnt away, so that the camera looks into it.</summary>
/// <param name="lying">The body's bounds after its fall.</param>
internal sealed class Burst(Bounds lying, Matrix4x4 fall) : IBreak
{
    /// <summary>Shares of the body's height: what is left at least and at most.</summary>
    private const float LOWEST = .35f, HIGHEST = .65f;

    /// <summary>Metres between two notches.</summary>
    private const float NOTCH = .25f;

    public float GetDistance(Vector3 place)
    {
        Vector3 fallen = Vector3.Transform(place, fall);
        float notch = Chance((int)MathF.Round(fallen.X / NOTCH), (int)MathF.Round(fallen.Z / NOTCH));
        return fallen.Y - lying.Min.Y - lying.Size.Y * float.Lerp(LOWEST, HIGHEST, notch);
    }
}
