using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Where crates land: a pier at sunset for Ironvale, the <see cref="DispatchHall"/> for Skarn. The crate stands at the origin.</summary>
internal sealed class CrateStages : IModelSource
{
    private const float FLOOR = -.3f;

    /// <summary>The sea is built small and enlarged by the scene, as long edges would be split into thousands of faces.</summary>
    private const float SEA_SCALE = .05f;

    /// <summary>Into how many strips each band of sea and sky is split, so that the colours run into each other.</summary>
    private const int SHADES = 8;

    /// <summary>From the horizon up.</summary>
    private static readonly Vector3[] s_Sunset = [Hex(0xFFD08A), Hex(0xF9A56B), Hex(0xC97C7E), Hex(0x7A6A8E), Hex(0x41618A), Hex(0x2A4A70)];

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Showroom_Ironvale_Pier", Harbour) { Facing = ModelFacing.Backward },
        new("Showroom_Ironvale_Sea", Sea) { Facing = ModelFacing.Backward },
        new("Showroom_Skarn_Hall", DispatchHall.Build) { Facing = ModelFacing.Backward, IsSkarn = true },
        new("Showroom_Skarn_Floor", DispatchHall.Reflection) { Facing = ModelFacing.Backward, IsSkarn = true, Detail = .6f },
    ];

    private static void Harbour(MeshBuilder m)
    {
        m.PaintHeight = 0;
        for (int i = 0; i < 20; i++)
            m.Box(0, FLOOR - .1f, 4.6f - i * .44f, 5.9f, .1f, .41f, Wood * (.56f + .05f * (i * 5 % 3)), .015f);
        LandingStage(m);
        foreach (int side in BothSides)
        {
            Railing(m, side);
            LanternPost(m, side);
        }

        Bunting(m, V(-2.6f, 2.45f, -3.3f), V(2.6f, 2.45f, -3.3f), 13);
        Crate(m, 2.05f, FLOOR, -2.3f, .75f, 12, Plank);
        Crate(m, 2.1f, FLOOR + .6f, -2.3f, .55f, -14, Oilskin);
        Cask(m, -2.15f, FLOOR, -2.3f, Copper, 1.9f);
        Cask(m, -1.6f, FLOOR, -2.75f, Teal, 1.6f);
        for (int i = 0; i < 3; i++)
            m.Drum(-2.3f, FLOOR + i * .09f, -1, .34f - i * .03f, .1f, Rope * (1 - i % 2 * .12f), 14, .04f);
    }

    /// <summary>Water, a sinking sun and what lies before it, each a flat layer.</summary>
    private static void Sea(MeshBuilder m)
    {
        m.PaintHeight = 0;
        using MeshBuilder.Scope small = m.At(0, 0, 0, 0, SEA_SCALE);
        using (m.Glowing(.3f))
        {
            for (int i = 0; i < 12 * SHADES; i++)
            {
                float row = (float)i / SHADES;
                m.Box(0, -1.3f, 4 - row * 2, 60, .05f + row * .002f, 2.02f / SHADES, Mix(Hex(0x1F6F80), Hex(0xE39C78), MathF.Pow(row / 12, 1.8f)), 0);
            }

            for (int i = 0; i < (s_Sunset.Length - 1) * 4 * SHADES; i++)
            {
                (int colour, int shade) = Math.DivRem(i, 4 * SHADES);
                Vector3 glow = Mix(s_Sunset[colour], s_Sunset[colour + 1], shade / (4f * SHADES));
                m.Box(0, -1.3f + i * .24f / SHADES, -19.5f, 70, .25f / SHADES, .1f, glow, 0, closed: true);
            }

            for (int i = 0; i < 9; i++)
                m.Box(3.6f + Sin(i * 130) * .3f, -1.22f, -18 + i * 1.5f, 2.4f - i * .2f, .01f, .2f, Hex(0xFFE2A8), 0);
        }

        using (m.Glowing(.6f))
            m.Rod(V(3.6f, -.9f, -19.4f), V(3.6f, -.9f, -19.3f), 1.5f, Hex(0xFFF0C0), 28, bevel: 0);
        m.Pebble(V(-9, -1.4f, -17), V(4.4f, 1.5f, .6f), Hex(0x4F5A78));
        m.Pebble(V(-5.2f, -1.4f, -16.6f), V(2.6f, .8f, .6f), Hex(0x455273));
        m.Pebble(V(10.5f, -1.4f, -17), V(3.6f, 1.1f, .6f), Hex(0x4F5A78));
        m.Drum(-8.6f, -.1f, -16.4f, .34f, 1.5f, Cream * .8f, 10, lean: .1f);
        using (m.Glowing(1))
            m.Drum(-8.6f, 1.4f, -16.4f, .26f, .3f, Warm, 10);
        m.Drum(-8.6f, 1.7f, -16.4f, .36f, .25f, Orange, 10, .12f);
        Boat(m, -4.6f, -11, 1.3f, Orange);
        Boat(m, 6.6f, -13, 1.1f, Cream);
    }

    private static void Boat(MeshBuilder m, float x, float z, float size, Vector3 sail)
    {
        using (m.At(x, -1.2f, z, 0, size))
        {
            Vector3[] stern = [V(-.8f, .35f, 0), V(-.7f, 0, 0), V(-.7f, 0, .1f), V(-.8f, .35f, .1f)];
            Vector3[] bow = [V(.9f, .35f, 0), V(.6f, 0, 0), V(.6f, 0, .1f), V(.9f, .35f, .1f)];
            m.Loft([stern, bow], DarkTeal);
            m.Rod(V(0, .3f, .05f), V(0, 1.9f, .05f), .035f, Wood, 5);
            m.Sheet(V(.06f, .5f, .05f), V(.85f, .5f, .05f), V(.06f, 1.85f, .05f), V(.06f, 1.85f, .05f), sail);
            m.Sheet(V(-.06f, .5f, .05f), V(-.6f, .5f, .05f), V(-.06f, 1.6f, .05f), V(-.06f, 1.6f, .05f), sail * .9f);
        }
    }

    /// <summary>A round stage of planks.</summary>
    private static void LandingStage(MeshBuilder m)
    {
        const int PLANKS = 11;
        const float RADIUS = 1.85f, PITCH = RADIUS * 2 / PLANKS;
        m.Drum(0, FLOOR, 0, RADIUS - .05f, .2f, Wood * .4f, sides: 24, bevel: .04f);
        for (int i = 0; i < PLANKS; i++)
        {
            float z = (i - PLANKS / 2) * PITCH, edge = MathF.Max(MathF.Abs(z) - PITCH / 2, 0);
            float length = 2 * MathF.Sqrt(RADIUS * RADIUS - edge * edge);
            m.Box(0, -.12f, z, length, .12f, PITCH - .03f, Plank * (.58f + .04f * (i * 5 % 3)), .015f);
        }
    }

    /// <summary>Bollards with a sagging rope.</summary>
    private static void Railing(MeshBuilder m, int side)
    {
        const float PITCH = 1.65f;
        for (int i = 0; i < 4; i++)
        {
            Vector3 post = V(side * 2.75f, FLOOR, 1.65f - i * PITCH), knot = post + V(0, .62f, 0);
            m.Drum(post.X, -1.3f, post.Z, .13f, 1.75f, Wood * .75f, 9);
            m.Drum(post.X, FLOOR + .72f, post.Z, .16f, .08f, Cream, 9);
            m.Drum(post.X, FLOOR + .54f, post.Z, .155f, .12f, Rope, 9);
            if (i < 3)
                m.Pipe(.035f, Rope, knot, knot + V(0, -.22f, -PITCH * .3f), knot + V(0, -.22f, -PITCH * .7f), knot - V(0, 0, PITCH));
        }
    }

    private static void LanternPost(MeshBuilder m, int side)
    {
        float x = side * 2.6f;
        m.Drum(x, -1.3f, -3.3f, .11f, 3.9f, Wood * .8f, 8);
        m.Rod(V(x, 2.2f, -3.3f), V(x - side * .62f, 2.2f, -3), .045f, Dark, 6);
        using (m.At(x - side * .6f, 1.66f, -3))
        {
            m.Drum(0, 0, 0, .17f, .06f, Dark, 8, .01f);
            using (m.Glowing(1))
                m.Drum(0, .06f, 0, .13f, .3f, Warm, 8, .02f);
            m.Drum(0, .36f, 0, .2f, .14f, Teal, 8, .06f);
        }
    }
}
