using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Makes the lit windows of buildings look like glass: the sky is reflected above, and the room is deeper below. The shader adds the reflections that
/// slide along them.
/// </summary>
internal static class Glazing
{
    /// <summary>The livery by which the shader knows glass.</summary>
    private const float GLASS = .55f;

    /// <summary>Metres: lower faces are strips of light.</summary>
    private const float LOWEST = .12f;

    /// <summary>What glows more is a lamp.</summary>
    private const float BRIGHTEST = .7f;

    /// <summary>Metres by which the corners of upright panes may be out of true.</summary>
    private const float ASKEW = .002f;

    private static readonly Vector3 s_Sky = V(1.12f, 1.12f, 1.08f), s_Room = V(.42f, .56f, .74f);

    public static void Apply(MeshBuilder m)
    {
        float least = LOWEST * (m.Miniature ?? 1);
        for (int i = 0; i < m.Corners.Count; i += 3)
        {
            if (m.Corners[i].Glow is <= 0 or > BRIGHTEST)
                continue;
            Vector3[] places = [m.Corners[i].Position, m.Corners[i + 1].Position, m.Corners[i + 2].Position];
            float low = places.Min(static place => place.Y), height = places.Max(static place => place.Y) - low;
            if (height < least || !IsHalfOfPane(places, height))
                continue;
            for (int k = i; k < i + 3; k++)
            {
                Corner corner = m.Corners[k];
                m.Corners[k] = corner with { Livery = GLASS, Colour = corner.Colour * Mix(s_Room, s_Sky, (corner.Position.Y - low) / height) };
            }
        }
    }

    /// <summary>
    /// Returns whether one edge of a triangle is upright, and another one level. On dishes and lamps, each triangle would have a gradient of its own.
    /// </summary>
    private static bool IsHalfOfPane(Vector3[] places, float height)
    {
        Vector3[] edges = [places[1] - places[0], places[2] - places[1], places[0] - places[2]];
        return edges.Any(static edge => MathF.Abs(edge.Y) < ASKEW)
            && edges.Any(edge => MathF.Abs(edge.Y) > height - ASKEW && V(edge.X, edge.Z).Length() < ASKEW);
    }
}
