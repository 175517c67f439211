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

    /// <summary>What glows more is a lamp, and windows are nearly upright.</summary>
    private const float BRIGHTEST = .7f, STEEPEST = .3f;

    private static readonly Vector3 s_Sky = V(1.12f, 1.12f, 1.08f), s_Room = V(.42f, .56f, .74f);

    public static void Apply(MeshBuilder m)
    {
        float least = LOWEST * (m.Miniature ?? 1);
        for (int i = 0; i < m.Corners.Count; i += 3)
        {
            float low = Enumerable.Range(i, 3).Min(k => m.Corners[k].Position.Y), high = Enumerable.Range(i, 3).Max(k => m.Corners[k].Position.Y);
            if (m.Corners[i].Glow is <= 0 or > BRIGHTEST || MathF.Abs(m.Corners[i].Normal.Y) > STEEPEST || high - low < least)
                continue;
            for (int k = i; k < i + 3; k++)
            {
                Corner corner = m.Corners[k];
                m.Corners[k] = corner with { Livery = GLASS, Colour = corner.Colour * Mix(s_Room, s_Sky, (corner.Position.Y - low) / (high - low)) };
            }
        }
    }
}
