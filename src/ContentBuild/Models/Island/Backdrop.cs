using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>Quieter colours for the large scenery of battle grounds, so that the base remains the brightest thing on its island.</summary>
internal static class Backdrop
{
    private const float GREYNESS = .2f, SHADE = .86f;

    public static void Build(MeshBuilder m, Action<MeshBuilder> build)
    {
        build(m);
        for (int i = 0; i < m.Corners.Count; i++)
        {
            if (m.Corners[i] is { Glow: 0 } corner)
                m.Corners[i] = corner with { Colour = Mix(corner.Colour, new Vector3(Vector3.Dot(corner.Colour, new Vector3(1 / 3f))), GREYNESS) * SHADE };
        }
    }
}
