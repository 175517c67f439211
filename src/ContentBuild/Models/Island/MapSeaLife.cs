/*
 * Builds the sea creatures and the foam where they break the surface. Serpent and Whale are put
 * together from simple solids along the x axis with the head towards positive x, and parts below
 * height 0 are meant to be under water. Both finish with Ring, which draws the froth around a
 * body, and Hump does so for each end of an arch. Swimming reuses Whale in another direction.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>What lives in the sea of the world map, and one visitor to the islands. The water's surface is at height 0.</summary>
internal sealed class MapSeaLife : IModelSource
{
    private static readonly Vector3 s_Scales = Hex(0x2F8F7C), s_Fin = Hex(0xF2A64A);
    private static readonly Vector3 s_Whale = Hex(0x3D5F86), s_Belly = Hex(0xDDE8EC), s_Foam = Hex(0xE6F3F2), s_Froth = Hex(0xA9D3D6);

    public IEnumerable<ModelRecipe> Models => [new("Map_Sea_Serpent", Serpent), new("Map_Sea_Whale", Whale), new("Isle_Sea_Whale", Swimming)];

    /// <summary>It has swum through somebody's washing.</summary>
    private static void Serpent(MeshBuilder m)
    {
        // Each hump reaches its size to either side of x: -1.21 to -.49, -2.15 to -1.55 and -2.8
        // to -2.4. They shrink towards the tail and leave open water between them.
        foreach ((float x, float size) in new[] { (-.85f, .36f), (-1.85f, .3f), (-2.6f, .2f) })
            Hump(m, x, size);
        Vector3 crown = V(.42f, .86f, .02f);
        m.Pipe(.13f, s_Scales, V(0, -.1f, 0), V(.1f, .3f, 0), V(.22f, .62f, 0), crown);
        m.Pebble(crown + V(.13f, .03f, -.03f), V(.25f, .15f, .17f), s_Scales * 1.08f, 2.4f, 8, 5);
        foreach (int side in new[] { -1, 1 })
        {
            m.Ball(crown + V(.16f, .13f, side * .09f), .055f, Hex(0xFFFFFF), 6, 4);
            m.Ball(crown + V(.2f, .14f, side * .1f), .028f, Hex(0x10222C), 5, 3);
        }

        Hat(m, crown + V(0, .15f, 0));
        Ring(m, 0, .24f);
    }

    private static void Hat(MeshBuilder m, Vector3 place)
    {
        m.Drum(place.X, place.Y, place.Z, .17f, .03f, Hex(0xF5F0E2), 8, 0);
        m.Drum(place.X, place.Y + .03f, place.Z, .1f, .12f, Hex(0xF5F0E2), 8, 0, Hex(0xC33A44));
    }

    private static void Hump(MeshBuilder m, float x, float size)
    {
        const int PARTS = 5;
        for (int i = 0; i < PARTS; i++)
            m.Rod(Along(i), Along(i + 1), size * .4f, s_Scales * (.94f + .12f * (i % 2)), 6, size * .4f, 0);
        // The fins skip the first and last points, which are under water. Scaling the height by
        // 1.28 lifts a fin's tip only because the points between them lie above 0.
        for (int i = 1; i < PARTS; i++)
            m.Rod(Along(i) + V(0, size * .3f, 0), Along(i) * V(1, 1.28f, 1) + V(0, size * .42f, 0), size * .13f, s_Fin, 4, .01f, 0);
        Ring(m, x - size, size * .48f);
        Ring(m, x + size, size * .48f);

        // Walks half an ellipse from x - size to x + size. The ends lie at -.06, so the cut ends
        // of the rods are hidden and the rings can sit where the body goes under.
        Vector3 Along(int part) => V(x, -.06f, 0) + V(-Cos(part * 180f / PARTS), Sin(part * 180f / PARTS) * 1.15f, 0) * size;
    }

    private static void Swimming(MeshBuilder m)
    {
        // Lays the whale along z instead of x. The spout's sway depends on height alone, which
        // this turn leaves as it is.
        using (m.At(0, 0, 0, -90))
            Whale(m);
    }

    private static void Whale(MeshBuilder m)
    {
        m.Pebble(V(0, .02f, 0), V(.95f, .42f, .46f), s_Whale, 2.3f, 12, 6, s_Whale * 1.25f);
        m.Pebble(V(.42f, -.04f, 0), V(.6f, .24f, .43f), s_Belly, 2.3f, 10, 5);
        m.Pipe(.13f, s_Whale, V(-.8f, .05f, 0), V(-1.2f, .2f, 0), V(-1.42f, .5f, 0));
        foreach (int side in new[] { -1, 1 })
        {
            m.Pebble(V(-1.5f, .56f, side * .24f), V(.13f, .05f, .27f), s_Whale * 1.1f, 2, 7, 4);
            m.Ball(V(.62f, .17f, side * .37f), .05f, Hex(0x10222C), 5, 3);
        }

        // Taken after the body, so that only the spout sways. Its weight is 0 up to height .4,
        // where it leaves the back, and .18 at height 1.
        int from = m.Corners.Count;
        m.Rod(V(.2f, .4f, 0), V(.22f, .95f, 0), .05f, s_Foam, 5, .08f, 0);
        for (int i = 0; i < 7; i++)
            m.Blob(V(.22f, 1, 0) + Around(i * 51, .17f, .06f - .05f * (i % 3)), V(.1f, .09f, .1f), s_Foam * .92f, s_Foam, i, .1f, 0);
        m.SwayFrom(from, static p => MathF.Max(p.Y - .4f, 0) * .3f);
        Ring(m, 0, .98f, .55f);
    }

    /// <summary>Foam where a body leaves the water, in a few crescents.</summary>
    private static void Ring(MeshBuilder m, float x, float radius, float narrow = 1)
    {
        const int PARTS = 24, CRESCENTS = 3;
        const float WIDTH = .075f, SURFACE = .03f;
        for (int i = 0; i < PARTS; i++)
            m.Quad(At(i, radius), At(i + 1, radius), At(i + 1, Outside(i + 1)), At(i, Outside(i)), s_Froth);

        // The sine passes through 180 degrees every 8 of the 24 parts, so the width swells and
        // vanishes three times. Adding radius * 900 turns the crescents, so that rings of
        // different sizes don't look alike.
        float Outside(int part) => radius + WIDTH * MathF.Abs(Sin(part * 180f * CRESCENTS / PARTS + radius * 900));

        // Both edges get the same random shift at a given part, so the ring wobbles without
        // changing its width, and the remainder makes it close.
        Vector3 At(int part, float reach) =>
            V(x, SURFACE, 0) + Around(part * 360f / PARTS, reach + .015f * Chance(part % PARTS, 5)) * V(1, 1, narrow);
    }
}
