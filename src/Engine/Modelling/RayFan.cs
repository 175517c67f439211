/*
 * Turns one shared set of unit directions, built around z, into the frame of a given unit normal.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Engine;

/// <summary>Directions spread evenly over the hemisphere above a face.</summary>
internal readonly struct RayFan(Vector3 normal)
{
    public const int COUNT = 36;

    private static readonly Vector3[] s_Rays = MakeRays();

    /// <summary>
    /// Crossing with an axis nearly parallel to the normal would leave almost nothing to normalize.
    /// </summary>
    private readonly Vector3 m_Side = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > .9f ? Vector3.UnitX : Vector3.UnitY, normal));

    public Vector3 this[int ray] => m_Side * s_Rays[ray].X + Vector3.Cross(normal, m_Side) * s_Rays[ray].Y + normal * s_Rays[ray].Z;

    private static Vector3[] MakeRays()
    {
        var rays = new Vector3[COUNT];
        for (int i = 0; i < COUNT; i++)
        {
            // Equal shares of a disc's area, lifted onto the sphere, crowd rays towards the
            // normal; z falls from .993 to .118, so none lies in the face.
            float share = (i + .5f) / COUNT, radius = MathF.Sqrt(share), angle = i * 137.5078f;
            rays[i] = V(radius * Cos(angle), radius * Sin(angle), MathF.Sqrt(1 - share));
        }

        return rays;
    }
}
