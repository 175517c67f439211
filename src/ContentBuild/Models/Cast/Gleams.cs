using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Paints the light that polished leather reflects in battles, which tells it from cloth.</summary>
internal static class Gleams
{
    /// <summary>What is darker or brighter than these is cloth or paper of the same hue.</summary>
    private const float DARKEST_METAL = .62f, BRIGHTEST_METAL = 1.25f;

    private static readonly Vector3 s_ToLight = Vector3.Normalize(V(-.40f, .72f, .57f));

    private static readonly Vector3[] s_Metals = [Brass, Gold, Steel];

    /// <summary>Makes the round thing that was built since <paramref name="from"/> shine like leather.</summary>
    public static void PaintLeather(MeshBuilder m, int from, float strength)
    {
        Vector3 middle = m.Corners[from..].Aggregate(Vector3.Zero, static (sum, corner) => sum + corner.Position) / (m.Corners.Count - from);
        m.PaintFrom(from, corner => Reflect(corner.Colour, Vector3.Normalize(corner.Position - middle), .12f, strength));
    }

    private static Vector3 Reflect(Vector3 colour, Vector3 normal, float contrast, float strength)
    {
        float facing = Vector3.Dot(normal, s_ToLight);
        return colour * (1 - contrast + contrast * 1.5f * facing) + White * (strength * MathF.Pow(MathF.Max(facing, 0), 12));
    }

    public static bool IsMetal(Vector3 colour) => colour.Length() is > DARKEST_METAL and < BRIGHTEST_METAL && s_Metals.Any(metal => SideColours.IsAlike(colour, metal));
}
