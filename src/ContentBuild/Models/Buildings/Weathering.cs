using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Makes the surfaces of buildings look painted: they are warm where the sun bleaches them, and walls are cool and dark below. The shader adds
/// the grain of what they are made of.
/// </summary>
internal static class Weathering
{
    /// <summary>How much lighter worn edges are.</summary>
    private const float EDGES = 1.5f;

    /// <summary>Liveries by which the shader knows the materials of buildings.</summary>
    private const float WOODEN = .4f, PAINTED = .6f, PLATED = .8f;

    /// <summary>Where walls are neither bleached nor dark, and from where on they don't change any more, in metres.</summary>
    private const float MIDDLE = 1.2f, TOP = 3.2f;

    private static readonly Hues s_Woods = new(Wood, Plank, Leather, Rope, Mix(Plank, Sand, .35f));

    /// <summary>Nearly as yellow as rope, but not as wood.</summary>
    private static readonly Hues s_Cloths = new(Mix(Sailcloth, Cream, .3f));

    private static readonly Hues s_Leathers = new(Leather);
    private static readonly Hues s_Metals = new(Steel, Dark, Copper, Brass, Teal, DarkTeal, LightTeal, Slate, DarkSlate, LightSlate, Gunmetal);

    private static readonly Vector3 s_Foot = V(.66f, .72f, .86f), s_Bleached = V(1.16f, 1.08f, .92f);

    /// <param name="build">Uses the common paints, by which the materials are recognised.</param>
    /// <param name="colours">Replace these paints.</param>
    public static void Build(MeshBuilder m, Action<MeshBuilder> build, KindColours? colours = null)
    {
        m.WornEdge = EDGES;
        m.HasEvenPlanes = true;
        build(m);
        MarkMaterials(m);
        colours?.Paint(m);
        m.PaintFrom(0, static corner => corner.Glow > 0 ? corner.Colour : corner.Colour * LightOn(corner));
    }

    /// <summary>Tells the shader what is made of wood, metal plates or plaster, so that it adds their grain.</summary>
    /// <param name="isClose">Whether one comes so near that the fibres of wood would look coarse. It is painted then, with strokes along its boards.</param>
    public static void MarkMaterials(MeshBuilder m, bool isClose = false)
    {
        for (int i = 0; i < m.Corners.Count; i++)
        {
            float material = MaterialOf(m.Corners[i].Colour);
            if (m.Corners[i].Glow == 0)
                m.Corners[i] = m.Corners[i] with { Livery = isClose && material == WOODEN ? PAINTED : material };
        }
    }

    /// <summary>What the shader adds to the same things from afar, for what one sees from nearby.</summary>
    public static Fabric GetFabric(Corner corner) => (corner.Livery == 0 ? MaterialOf(corner.Colour) : corner.Livery) switch
    {
        WOODEN when corner.Livery == 0 && s_Leathers.Contain(corner.Colour) => Fabric.Leather,
        WOODEN => Fabric.WoodAcross,
        PLATED => Fabric.Iron,
        _ => Fabric.Coat,
    };

    private static float MaterialOf(Vector3 paint) => s_Woods.Contain(paint) && !s_Cloths.Contain(paint) ? WOODEN : s_Metals.Contain(paint) ? PLATED : PAINTED;

    private static Vector3 LightOn(Corner corner)
    {
        float height = corner.Position.Y;
        return height < MIDDLE
            ? Mix(s_Foot, Vector3.One, MathF.Max(MathF.Max(height, 0) / MIDDLE, corner.Normal.Y))
            : Mix(Vector3.One, s_Bleached, MathF.Min((height - MIDDLE) / (TOP - MIDDLE), 1));
    }
}
