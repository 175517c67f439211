/*
 * Draws two sights for the crate menu, each from an empty builder space and without shared state.
 * Awaited sets a glowing, dashed box on a pallet, edge by edge through Dashes. Hold builds a bin
 * and fills it with the barrels, bars and coins of StorePacks, so a change to the size of those
 * pieces shows here too.
 */
using Ironvale.ContentBuild.Models.Effects;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Store;

/// <summary>What the crate menu shows beside crates: the pallets that wait for them, and the hold.</summary>
internal static class Stowage
{
    /// <summary>
    /// The slats are centred by (i - 2) * .32, which holds for five only; another number needs
    /// another middle.
    /// </summary>
    private const int SLATS = 5;

    /// <summary>A pallet with the dashed outline of the crate that is to come, without the edges that it would hide.</summary>
    public static void Awaited(MeshBuilder m)
    {
        const float WIDTH = 1.5f, DEPTH = 1.1f, HEIGHT = .95f, FOOT = .33f;
        Pallet(m);
        Vector3 near = V(-WIDTH / 2, FOOT, DEPTH / 2), along = V(WIDTH, 0, 0), up = V(0, HEIGHT, 0), back = V(0, 0, -DEPTH);
        // Of the box's twelve edges nine are drawn, three in each direction. The missing three
        // meet in the lower right corner at the back.
        foreach (Vector3 foot in new[] { near, near + along, near + back })
            Dashes(m, foot, up, 4);
        foreach (Vector3 side in new[] { near, near + up, near + up + back })
            Dashes(m, side, along, 6);
        foreach (Vector3 end in new[] { near, near + up, near + up + along })
            Dashes(m, end, back, 4);
    }

    /// <summary>They begin and end with half a dash, so that the corners are closed.</summary>
    private static void Dashes(MeshBuilder m, Vector3 from, Vector3 way, int count)
    {
        const float HALF = .27f, THICKNESS = .03f;
        using (m.Glowing(.4f))
        {
            for (int i = 0; i <= count; i++)
            {
                // Dashes are centred on whole steps, and the clamps cut the first and last in
                // half. With a count of 4 they cover 0 to .0675, then .1825 to .3175, and at last
                // .9325 to 1. The count must be at least 1, as it is the divisor.
                float start = MathF.Max(i - HALF, 0) / count, end = MathF.Min(i + HALF, count) / count;
                m.Rod(from + (way * start), from + (way * end), THICKNESS, Bone, 6, bevel: 0);
            }
        }
    }

    private static void Pallet(MeshBuilder m)
    {
        for (int i = -1; i <= 1; i++)
            m.Box(i * .78f, 0, 0, .22f, .2f, 1.5f, Plank * .72f, .02f);
        for (int i = 0; i < SLATS; i++)
        {
            float shade = .94f + (Chance(i, SLATS) * .08f);
            m.Box(0, .2f, (i - 2) * .32f, 1.9f, .09f, .26f, Plank * shade, .02f);
        }
    }

    /// <summary>An open bin on skids, heaped with loot.</summary>
    public static void Hold(MeshBuilder m)
    {
        const float WIDTH = 1.7f, DEPTH = 1.2f, HEIGHT = .72f;
        foreach (int side in BothSides)
        {
            m.Box(side * .6f, 0, 0, .2f, .12f, DEPTH, Plank * .6f, .02f);
            for (int i = 0; i < 3; i++)
            {
                Vector3 board = Plank * (.96f - (.08f * (i % 2)));
                m.Box(0, .12f + (i * .23f), side * DEPTH / 2, WIDTH, .21f, .08f, board, .02f);
                m.Box(side * WIDTH / 2, .12f + (i * .23f), 0, .08f, .21f, DEPTH, board, .02f);
            }

            foreach (int end in BothSides)
            {
                m.Box(side * WIDTH / 2, .06f, end * DEPTH / 2, .2f, HEIGHT + .16f, .2f, Steel, .04f);
                m.Ball(V(side * WIDTH / 2, HEIGHT + .26f, end * DEPTH / 2), .1f, Brass, 10, 6);
            }
        }

        // This block fills the bin up to .62. The loot starts between .5 and .6 and sinks into it,
        // so a few pieces look like a full heap.
        m.Box(0, .12f, 0, WIDTH, .5f, DEPTH, Dark, 0);
        StorePacks.Barrel(m, -.48f, .5f, -.18f, .78f);
        StorePacks.Barrel(m, .14f, .5f, -.26f, .62f);
        using (m.At(TurnZ(-14) * Move(.52f, .6f, -.12f)))
            StorePacks.Bars(m, 2);
        for (int i = 0; i < 5; i++)
            StorePacks.Coins(m, (i * .3f) - .58f, .58f, .34f, 3 + (i * 3 % 5));
    }
}
