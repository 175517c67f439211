using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Paints the light of fixed lamps onto a scene that is lit evenly in the game.</summary>
internal static class LampLight
{
    private static readonly Vector3 s_Warm = V(1, .78f, .5f);

    /// <param name="ambient">The light where no lamp shines; 1 leaves the colours as they are.</param>
    public static void Shine(MeshBuilder m, Vector3 ambient, params (Vector3 Place, float Strength)[] lamps) => m.PaintFrom(0, corner =>
    {
        if (corner.Glow > 0)
            return corner.Colour;

        Vector3 light = ambient;
        foreach ((Vector3 place, float strength) in lamps)
        {
            Vector3 way = place - corner.Position;
            float facing = MathF.Max(Vector3.Dot(Vector3.Normalize(way), corner.Normal), 0) * .8f + .2f;
            light += s_Warm * strength * facing / (1 + 1.6f * way.LengthSquared());
        }

        return corner.Colour * light;
    });
}
