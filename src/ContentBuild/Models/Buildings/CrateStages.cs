using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Where crates land: a pier at sunset for Ironvale, the lobby of the head office for Skarn. The crate stands at the origin.</summary>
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
        new("Showroom_Skarn_Lobby", Lobby) { Facing = ModelFacing.Backward, IsSkarn = true },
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

    private static void Lobby(MeshBuilder m)
    {
        m.PaintHeight = 0;
        for (int i = 0; i < 144; i++)
        {
            int column = i % 16, row = i / 16;
            Vector3 tile = (column + row) % 2 == 0 ? LightSlate * .55f : Slate * .5f;
            m.Box((column - 7.5f) * 1.2f, FLOOR - .2f, 4.2f - row * 1.2f, 1.18f, .16f, 1.18f, tile, .01f);
        }

        m.Box(0, FLOOR - .05f, -.8f, 3.3f, .03f, 11, Gold, 0);
        m.Box(0, FLOOR - .03f, -.8f, 3.05f, .03f, 11, Crimson * .95f, 0);
        m.Drum(0, FLOOR, 0, 1.86f, .1f, DarkSlate, 8);
        using (m.Glowing())
            m.Drum(0, FLOOR + .1f, 0, 1.78f, .06f, Ice * .8f, 8, .01f);
        m.Drum(0, FLOOR + .16f, 0, 1.8f, .14f, LightSlate * .8f, 8, .04f);
        foreach (int side in BothSides)
        {
            Barrier(m, side);
            Corner(m, side);
        }

        BackWall(m);
    }

    /// <summary>Brass posts with a velvet rope, along the carpet.</summary>
    private static void Barrier(MeshBuilder m, int side)
    {
        const float PITCH = 1.7f;
        for (int i = 0; i < 4; i++)
        {
            Vector3 post = V(side * 2.25f, FLOOR, .9f - i * PITCH), hook = post + V(0, .84f, 0);
            m.Drum(post.X, post.Y - .04f, post.Z, .2f, .07f, Gold, 12, .03f);
            m.Drum(post.X, post.Y, post.Z, .05f, .92f, Gold * 1.1f, 8);
            m.Ball(post + V(0, .97f, 0), .1f, Gold * 1.15f);
            if (i < 3)
                m.Pipe(.05f, Crimson * 1.5f, hook, hook + V(0, -.24f, -PITCH * .3f), hook + V(0, -.24f, -PITCH * .7f), hook - V(0, 0, PITCH));
        }
    }

    /// <summary>A potted hedge, and the post that nobody has read yet.</summary>
    private static void Corner(MeshBuilder m, int side)
    {
        using (m.At(side * 3.5f, FLOOR - .05f, -4.6f, 0, 2.6f))
            SkarnParts.Hedge(m, 0, 0);
        for (int i = 0; i < 3; i++)
            SkarnParts.FileBox(m, side * (4.7f + i % 2 * .1f), FLOOR - .05f + i * .5f, -4.3f, .62f, side * 8 + i * 9, i == 1 ? Crimson : Slate);
    }

    private static void BackWall(MeshBuilder m)
    {
        const float WALL = -6;
        m.Box(0, FLOOR - .1f, WALL - .2f, 22, 4.6f, .2f, DarkSlate * .75f, 0);
        m.Box(0, FLOOR - .1f, WALL, 22, .3f, .12f, Bone * .8f, .03f);
        for (int i = -4; i <= 4; i++)
        {
            if (i is not 0)
                m.Box((i - MathF.Sign(i) * .5f) * 2.5f, FLOOR, WALL, .36f, 4.4f, .16f, Slate * .7f, .04f);
            if (i is < -1 or > 1)
                Window(m, (i - MathF.Sign(i)) * 2.5f, WALL);
        }

        m.Rod(V(0, 1.75f, WALL), V(0, 1.75f, WALL + .1f), 1.05f, Gold, 8);
        m.Rod(V(0, 1.75f, WALL + .06f), V(0, 1.75f, WALL + .16f), .94f, Crimson * 1.3f, 8);
        using (m.Glowing(.9f))
        {
            SkarnParts.Chevron(m, 0, 2.2f, WALL + .2f, .66f, White);
            SkarnParts.Chevron(m, 0, 1.72f, WALL + .2f, .66f, White);
        }
    }

    /// <summary>The evening behind it is warm, as nobody goes home on time.</summary>
    private static void Window(MeshBuilder m, float x, float wall)
    {
        using (m.Glowing(.26f))
        {
            for (int i = 0; i < 8 * SHADES; i++)
                m.Box(x, .5f + i * .3f / SHADES, wall, 1.6f, .3f / SHADES, .04f, Mix(Hex(0xF2A07A), Hex(0x5A5F9A), i / (8f * SHADES)), 0);
        }

        foreach (int side in BothSides)
            m.Box(x + side * .82f, .42f, wall, .08f, 2.6f, .1f, Bone, 0);
        m.Box(x, .42f, wall, 1.7f, .1f, .14f, Bone, 0);
        m.Box(x, 1.6f, wall, 1.6f, .06f, .08f, Bone, 0);
    }
}
