using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What soldiers hang from who drop in inland: whatever their side had at hand. The origin is on top of their head.</summary>
internal sealed class Canopies : IModelSource
{
    private const int SEGMENTS = 8;

    public IEnumerable<ModelRecipe> Models =>
        [new("Drop_Bedsheet", Bedsheet), new("Drop_Buoys", Buoys), new("Drop_Umbrella", Umbrella), new("Drop_Form", Form)];

    /// <summary>Patchwork from the laundry, on four ropes.</summary>
    private static void Bedsheet(MeshBuilder m)
    {
        Dome(m, .74f, 1, .36f, Orange, Cream, LightTeal, Cream);
        for (int i = 0; i < 4; i++)
            m.Rod(Around(i * 90 + 22.5f, .70f) + V(0, 1, 0), V(0, -.1f, 0), .02f, Rope, 4);
    }

    /// <summary>Three net floats, which fly by the conviction of the crew.</summary>
    private static void Buoys(MeshBuilder m)
    {
        Vector3[] paints = [Orange, LightTeal, Oilskin];
        for (int i = 0; i < paints.Length; i++)
        {
            Vector3 place = Around(i * 120 + 20, .33f) + V(0, 1 + .14f * i, 0);
            m.Pebble(place, V(.29f, .33f, .29f), paints[i], 2, 10, 6, paints[i] * 1.15f);
            m.Lathe([(.25f, place.Y - .05f), (.30f, place.Y - .05f), (.30f, place.Y + .05f), (.25f, place.Y + .05f)], 4, Cream);
            m.Rod(place - V(0, .3f, 0), V(0, -.1f, 0), .02f, Rope, 4);
        }
    }

    /// <summary>Regulation size, with the handle of a cane.</summary>
    private static void Umbrella(MeshBuilder m)
    {
        Dome(m, .78f, .9f, .34f, Ledger, Gunmetal * 1.6f, Ledger, Gunmetal * 1.6f);
        m.Rod(V(0, -.2f, 0), V(0, 1.42f, 0), .03f, Gold, 5);
        for (int i = 0; i < SEGMENTS; i++)
            m.Ball(Around(i * 360f / SEGMENTS, .78f) + V(0, .9f, 0), .04f, Gold, 5, 3);
    }

    /// <summary>A form in triplicate, folded along the dotted line.</summary>
    private static void Form(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            Vector3 low = V(side * .72f, .9f, 0), high = V(0, 1.28f, 0), depth = V(0, 0, .56f);
            m.Sheet(low - depth, low + depth, high + depth, high - depth, White, Paper);
            for (int i = 0; i < 3; i++)
            {
                Vector3 above = V(side * .012f, .03f, 0), left = -depth * .75f, right = depth * (.7f - .3f * i);
                Vector3 from = Vector3.Lerp(low, high, .2f + .24f * i) + above, to = Vector3.Lerp(low, high, .29f + .24f * i) + above;
                m.Sheet(from + left, from + right, to + right, to + left, Ledger, Ledger);
            }

            foreach (int end in BothSides)
                m.Rod(low + depth * end, V(0, -.1f, 0), .02f, Gold, 4);
        }
    }

    /// <summary>Cloth in segments of these colours, bulged by the wind.</summary>
    private static void Dome(MeshBuilder m, float radius, float rim, float rise, params ReadOnlySpan<Vector3> colours)
    {
        const float turn = 360f / SEGMENTS;
        Vector3 top = V(0, rim + rise, 0);
        for (int i = 0; i < SEGMENTS; i++)
        {
            Vector3 a = Around(i * turn, radius), b = Around((i + 1) * turn, radius), colour = colours[i % colours.Length];
            Vector3 edge = V(0, rim, 0), bulge = V(0, rim + rise * .72f, 0);
            m.Sheet(a + edge, b + edge, b * .62f + bulge, a * .62f + bulge, colour, colour * .7f);
            m.Sheet(a * .62f + bulge, b * .62f + bulge, top, top, colour * 1.08f, colour * .7f);
        }
    }
}
