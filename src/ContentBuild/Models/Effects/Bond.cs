using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>A closed way around the foot of a gun, whose walls are at a distance of 1. It runs up and down, like a rope that was tied in a hurry.</summary>
/// <param name="Height">Its middle, in metres.</param>
/// <param name="Swing">Metres that it runs up and down from there.</param>
/// <param name="Start">Degrees by which the places where it is highest are turned.</param>
internal readonly record struct Bond(float Height, float Swing, float Start)
{
    private const int STEPS = 32;

    /// <summary>It lies on round and on square walls.</summary>
    private const float RADIUS = .95f, SQUARE = 3;

    /// <param name="width">Half of it.</param>
    /// <param name="color">By the way, from 0 to 1, and by the number of the stripe from below.</param>
    public void Wind(MeshBuilder m, float width, int stripes, Func<float, int, Vector3> color) => m.Band(STEPS, width, stripes, Edge, color);

    public Vector3 At(float t)
    {
        float turn = t * 360, x = MathF.Abs(Cos(turn)), z = MathF.Abs(Sin(turn));
        float radius = RADIUS / MathF.Pow(MathF.Pow(x, SQUARE) + MathF.Pow(z, SQUARE), 1 / SQUARE);
        return Around(turn, radius, Height + Swing * Sin(turn * 2 + Start));
    }

    /// <summary>A place on it where something is upright and faces outwards along z.</summary>
    public Matrix4x4 Stand(float t)
    {
        const float OUTWARDS = .1f;
        Vector3 place = At(t);
        return Move(0, place.Y, new Vector2(place.X, place.Z).Length() + OUTWARDS) * TurnY(90 - t * 360);
    }

    private Vector3 Edge(float t, float above) => At(t) + V(0, above, 0);
}
