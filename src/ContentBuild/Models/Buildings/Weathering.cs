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

    /// <summary>Added to the livery of all roofs that aren't of wood. They have tiles.</summary>
    private const float TILED = .05f;

    /// <summary>The liveries of wood with the fine fibres that one sees from nearby: they run along the x axis, or upwards.</summary>
    public const float BOARDS = .3f, POSTS = .25f;

    /// <summary>Roofs slope between these, and are so many metres wide: narrower faces are the bevels of walls and beams.</summary>
    private const float STEEPEST = .2f, FLATTEST = .97f, NARROWEST = .07f;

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
        Glazing.Apply(m);
        MarkMaterials(m);
        m.IsPolished = RoundMetal.Mark(m.Corners, PLATED);
        colours?.Paint(m);
        float size = m.Miniature ?? 1;
        m.PaintFrom(0, corner => corner.Glow > 0 ? corner.Colour : corner.Colour * LightOn(corner, size));
    }

    /// <summary>
    /// Tells the shader what is made of wood, metal plates or plaster, so that it adds their grain. Each face has one material, as the shader can't
    /// pass from one to another.
    /// </summary>
    /// <param name="isClose">Whether one comes so near that the fibres of wood and the tiles would look coarse.</param>
    public static void MarkMaterials(MeshBuilder m, bool isClose = false)
    {
        for (int i = 0; i < m.Corners.Count; i += 3)
        {
            if (m.Corners[i].Glow > 0)
                continue;
            float material = MaterialOf(m.Corners[i].Colour);
            if (isClose)
                material = material == WOODEN ? PAINTED : material;
            else if (material != WOODEN && IsRoof(m.Corners[i].Position, m.Corners[i + 1].Position, m.Corners[i + 2].Position))
                material += TILED;
            for (int k = i; k < i + 3; k++)
                m.Corners[k] = m.Corners[k] with { Livery = material };
        }
    }

    private static bool IsRoof(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 across = Vector3.Cross(b - a, c - a);
        float area = across.Length(), longest = MathF.Max(Vector3.Distance(a, b), MathF.Max(Vector3.Distance(b, c), Vector3.Distance(c, a)));
        return across.Y > STEEPEST * area && across.Y < FLATTEST * area && area > NARROWEST * longest;
    }

    /// <summary>What the shader adds to the same things from afar, for what one sees from nearby.</summary>
    public static Fabric GetFabric(Corner corner) => (corner.Livery == 0 ? MaterialOf(corner.Colour) : corner.Livery) switch
    {
        WOODEN when corner.Livery == 0 && s_Leathers.Contain(corner.Colour) => Fabric.Leather,
        WOODEN => Fabric.WoodAcross,
        PLATED or PLATED + TILED or RoundMetal.ROUND => Fabric.Iron,
        _ => Fabric.Coat,
    };

    private static float MaterialOf(Vector3 paint) => s_Woods.Contain(paint) && !s_Cloths.Contain(paint) ? WOODEN : s_Metals.Contain(paint) ? PLATED : PAINTED;

    /// <param name="size">Of the building: miniatures are painted like the real ones.</param>
    private static Vector3 LightOn(Corner corner, float size)
    {
        float height = corner.Position.Y / size;
        return height < MIDDLE
            ? Mix(s_Foot, Vector3.One, MathF.Max(MathF.Max(height, 0) / MIDDLE, corner.Normal.Y))
            : Mix(Vector3.One, s_Bleached, MathF.Min((height - MIDDLE) / (TOP - MIDDLE), 1));
    }
}
