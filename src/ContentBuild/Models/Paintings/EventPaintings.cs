using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Paintings;

/// <summary>
/// The posters of the events, one for each faction, and the pictures of their tracks. The viewer looks along the z axis, with the ground about
/// 6 wide.
/// </summary>
internal static class EventPaintings
{
    private const float GROUND = 4.2f;

    /// <summary>Where the lanterns of the market hang.</summary>
    private static readonly Vector3[] s_Hooks = [.. Enumerable.Range(0, 9).Select(i => V(i * .8f - 3.2f, 3.5f + (i - 4) * (i - 4) * .04f, -1))];

    public static IEnumerable<Painting> All =>
    [
        new("Event_Regatta_Brask", PaintingFormat.Poster, RaceCourse, 0xFFFFC878, 0xFFE0793A,
            new("Sea_Tug", .35f, .7f, 138, 3.9f), new("Sea_Kettle", -1.6f, -2.2f, 120, 3.2f)) { Lamps = Sun },
        new("Event_Regatta_Skarn", PaintingFormat.Poster, RaceCourse, 0xFFE8657A, 0xFF4A2244,
            new("Sea_Lien", .35f, .7f, 138, 4.2f), new("Sea_Lien", -1.5f, -2.3f, 120, 3)) { Lamps = Sun },
        new("Event_Derby_Brask", PaintingFormat.Poster, ScrapYard, 0xFFFFE08A, 0xFF3F9C94,
            new("Veh_Trundle", .7f, .5f, 215, 3.1f), new("Veh_Runabout", -1.7f, .9f, 135, 2)),
        new("Event_Derby_Skarn", PaintingFormat.Poster, ScrapYard, 0xFF8FD8E8, 0xFF2C3C5E,
            new("Veh_Repossessor", .7f, .5f, 215, 3.1f), new("Veh_Lumen", -1.7f, .9f, 135, 2)),
        new("Event_Market_Brask", PaintingFormat.Poster, m => Market(m, Orange, Teal), 0xFFC070B0, 0xFF2A2466,
            new("Hero_Ottoline", -.9f, 1.4f, 165, 2.6f), new("Hero_Wenna", 1.1f, 1.1f, 200, 2.9f)) { Lamps = Lanterns },
        new("Event_Market_Skarn", PaintingFormat.Poster, m => Market(m, Crimson * 1.3f, Slate), 0xFF5A78C8, 0xFF161C40,
            new("Hero_Adjuster", -.95f, 1.4f, 165, 3.5f), new("Hero_Interlude", 1.1f, 1.1f, 200, 2.6f)) { Lamps = Lanterns },

        new("Track_Regatta_Wins", PaintingFormat.Track, RaceCourse, 0xFFFFC878, 0xFFE0793A,
            new("Sea_Kettle", -1.1f, 0, 125, 2.4f), new("Sea_Lien", 1.2f, .3f, 235, 2.4f)) { Lamps = Sun },
        new("Track_Regatta_Tugs", PaintingFormat.Track, RaceCourse, 0xFFFFC878, 0xFFE0793A, [new("Sea_Tug", 0, .3f, 128, 3.1f)]) { Lamps = Sun },
        new("Track_Regatta_Liens", PaintingFormat.Track, RaceCourse, 0xFFE8657A, 0xFF4A2244, [new("Sea_Lien", 0, .3f, 128, 3.1f)]) { Lamps = Sun },
        new("Track_Derby_Works", PaintingFormat.Track, ScrapYard, 0xFFFFE08A, 0xFF3F9C94,
            new("Troop_Patcher", -.7f, 1.2f, 160, 1.9f), new("Troop_Deckhand", .8f, 1.1f, 200, 1.9f)),
        new("Track_Derby_Demolition", PaintingFormat.Track, ScrapYard, 0xFFFFB070, 0xFF7A3A3A, [new("Veh_Trundle", 0, .8f, 215, 2.9f)]),
        new("Track_Market_Cards", PaintingFormat.Track, m => Market(m, Orange, Teal), 0xFFC070B0, 0xFF2A2466,
            [new("Hero_Ottoline", 0, 1.3f, 180, 2.1f)]),
        new("Track_Market_Gifts", PaintingFormat.Track, m => Market(m, Teal, Orange), 0xFFC070B0, 0xFF2A2466,
            new("Troop_Deckhand", -.7f, 1.3f, 150, 1.8f), new("Troop_Patcher", .7f, 1.3f, 210, 1.8f)),
    ];

    private static void Ground(MeshBuilder m, Vector3 colour)
    {
        m.PaintHeight = 0;
        m.Prism(Outline.Polygon(32, GROUND), -.6f, .02f, .08f, colour * .7f, colour);
    }

    /// <summary>A bay at sunset, whose water catches the light behind the boats.</summary>
    private static void RaceCourse(MeshBuilder m)
    {
        m.PaintHeight = 0;
        int first = m.Corners.Count;
        for (int ring = 0; ring < 12; ring++)
        {
            for (int i = 0; i < 48; i++)
            {
                Vector3 a = Around(i * 7.5f, GROUND / 12), b = Around(i * 7.5f + 7.5f, GROUND / 12);
                m.Quad(a * (ring + 1), a * ring, b * ring, b * (ring + 1), White);
            }
        }

        m.PaintFrom(first, corner => Bay(corner.Position));
        m.Drum(0, -.7f, 0, GROUND, .69f, Hex(0x176E88), 48, 0);
        for (int i = 0; i < 46; i++)
        {
            float x = (Chance(i, 1) - .5f) * 5.4f, z = 3.4f - Chance(i, 2) * 6, length = .12f + Chance(i, 3) * .3f;
            Vector3 glint = z < -.6f ? Hex(0xFFE9B8) : Hex(0xA8F0F0);
            m.Quad(V(x - length, .012f, z), V(x, .012f, z + .035f), V(x + length, .012f, z), V(x, .012f, z - .035f), glint);
        }

        Sun(m);
        Headland(m, -2.5f, 2.2f, Olive * .9f);
        Headland(m, 2.4f, 1.6f, Teal * .7f);
        using (m.At(2.25f, .95f, -3.3f))
        {
            m.Lathe([(.26f, 0), (.23f, .45f), (.2f, .9f), (.17f, 1.35f)], 12, Cream, Wax, Cream);
            m.Drum(0, 1.35f, 0, .25f, .06f, Dark, 10, 0);
            m.Pane(0, 1.41f, 0, .2f, .2f, .2f, Warm, 1);
            m.Dome(V(0, 1.61f, 0), .2f, .18f, 10, Wax);
        }

        Buoy(m, -2.1f, 1.5f, 1);
        Buoy(m, 2.4f, -1, 1.1f);
        Poles(m, 3.7f, Cream);
    }

    private static Vector3 Bay(Vector3 place)
    {
        Vector3 water = Mix(Hex(0x2FB4C4), Hex(0x1A7C98), Math.Clamp(place.Length() / GROUND, 0, 1));
        float path = place.X + .5f;
        return Mix(water, Hex(0xFFC27A), Math.Clamp((-place.Z - .4f) / 4, 0, 1) * MathF.Exp(-path * path / 1.6f));
    }

    private static void Sun(MeshBuilder m)
    {
        using (m.Glowing(.34f))
            m.Rod(V(-.4f, 1.05f, -4.2f), V(-.4f, 1.05f, -4.15f), 1.2f, Hex(0xFFDC96), 48, bevel: 0);
    }

    private static void Headland(MeshBuilder m, float x, float size, Vector3 colour)
    {
        m.Blob(V(x, 0, -3.4f), V(size * .72f, size * .5f, .5f), colour * .7f, colour * 1.2f, (int)(size * 10), .12f, 2);
        for (int i = 0; i < 5; i++)
        {
            Vector3 tree = V(x + (i - 2) * size * .24f, size * (.44f - MathF.Abs(i - 2) * .08f), -3.2f);
            m.Blob(tree, V(.2f, .24f, .2f), Hex(0x3C6B3A), Hex(0x7FAE4C), i, .14f);
        }
    }

    private static void Buoy(MeshBuilder m, float x, float z, float size)
    {
        using (m.At(TurnZ(10) * Size(size) * Move(x, 0, z)))
        {
            m.Lathe([(.3f, 0), (.38f, .18f), (.34f, .36f), (.22f, .55f), (0, .62f)], 12, Wax, White, Wax, Wax);
            m.Rod(V(0, .55f, 0), V(0, 1.05f, 0), .025f, Dark);
            Pennant(m, V(0, 1.05f, 0), .35f, Oilskin);
        }
    }

    /// <summary>Two poles at the back with bunting between them.</summary>
    private static void Poles(MeshBuilder m, float height, Vector3 colour)
    {
        foreach (int side in BothSides)
            m.Rod(V(side * 2.7f, 0, -2.8f), V(side * 2.8f, height, -2.8f), .06f, colour);
        using (m.At(0, height, -2.8f, 0, 2.5f))
            Bunting(m, V(-1.12f, 0, 0), V(1.12f, 0, 0), 11);
    }

    private static void ScrapYard(MeshBuilder m)
    {
        Ground(m, Sand);
        m.Blob(V(0, .4f, -2.5f), V(2.2f, 1.6f, .8f), Dark, Wood, 7);
        for (int i = 0; i < 22; i++)
        {
            float x = Chance(i, 2) * 4.6f - 2.3f, y = Chance(i, 3) * (2.2f - MathF.Abs(x) * .8f);
            using (m.At(TurnZ(Chance(i, 4) * 70 - 35) * Move(x, y, -2.2f + Chance(i, 5) * .7f)))
                Crate(m, 0, 0, 0, .75f, i * 31, (i % 4) switch { 0 => Copper, 1 => Steel, 2 => Teal, _ => Dark * 1.5f });
        }

        Cog(m, V(-.5f, 2.5f, -2.5f), 1.05f, Brass);
        Cog(m, V(1.15f, 1.9f, -2.3f), .65f, Steel * 1.3f);
        Cog(m, V(2.2f, .35f, 1.9f), .4f, Brass);
        Poles(m, 3.7f, Wood);
    }

    private static void Cog(MeshBuilder m, Vector3 centre, float radius, Vector3 colour)
    {
        using (m.At(Size(radius) * TurnX(80) * Move(centre)))
        {
            m.Drum(0, 0, 0, .8f, .22f, colour, 16, closed: true);
            m.Drum(0, .2f, 0, .26f, .06f, Dark, 10);
            for (int tooth = 0; tooth < 9; tooth++)
            {
                using (m.At(0, 0, 0, tooth * 40))
                    m.Box(.86f, 0, 0, .34f, .21f, .28f, colour, closed: true);
            }
        }
    }

    private static void Market(MeshBuilder m, Vector3 left, Vector3 right)
    {
        Ground(m, DarkStone * .8f);
        Stall(m, -1.55f, 14, left);
        Stall(m, 1.55f, -14, right);
        m.Pipe(.02f, Dark, s_Hooks);
        foreach (Vector3 hook in s_Hooks)
            m.Drum(hook.X, hook.Y - .1f, hook.Z, .1f, .1f, Dark, 8);
        Lanterns(m);
    }

    private static void Lanterns(MeshBuilder m)
    {
        using (m.Glowing(1))
        {
            foreach ((int index, Vector3 hook) in s_Hooks.Index())
                m.Pebble(hook - V(0, .33f, 0), V(.22f, .27f, .22f), index % 2 == 0 ? Warm : Wax, 2.4f);
        }
    }

    private static void Stall(MeshBuilder m, float x, float yaw, Vector3 colour)
    {
        using (m.At(x, 0, -1.4f, yaw))
        {
            m.Box(0, 0, .4f, 2.2f, .9f, .9f, Wood, top: Plank);
            for (int stripe = 0; stripe < 6; stripe++)
            {
                using (m.At(TurnX(22) * Move(stripe * .42f - 1.05f, 2.35f, .2f)))
                    m.Box(0, 0, 0, .42f, .08f, 1.6f, stripe % 2 == 0 ? colour : Cream, .02f, closed: true);
            }

            foreach (int side in BothSides)
                m.Rod(V(side * 1.08f, 0, .8f), V(side * 1.08f, 2.15f, .8f), .05f, Wood);
            Cask(m, -.7f, .9f, .4f, Teal, 1.2f);
            Crate(m, .65f, .9f, .4f, .5f, 20, Plank);
            PickleJar(m, -1.2f, 1.3f, 4);
            Lamp(m, 0, .9f, .5f, .16f);
        }
    }
}
