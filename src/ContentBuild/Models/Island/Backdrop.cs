using Ironvale.ContentBuild.Models.Buildings;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// The large scenery of battle grounds is painted like buildings, but in quieter colours, so that the base remains the brightest thing on its island.
/// </summary>
internal static class Backdrop
{
    private const float GREYNESS = .2f, SHADE = .86f;

    public static void Build(MeshBuilder m, Action<MeshBuilder> build)
    {
        Weathering.Build(m, build);
        for (int i = 0; i < m.Corners.Count; i++)
        {
            if (m.Corners[i] is { Glow: 0 } corner)
                m.Corners[i] = corner with { Colour = Mix(corner.Colour, new Vector3(Vector3.Dot(corner.Colour, new Vector3(1 / 3f))), GREYNESS) * SHADE };
        }
    }
}
