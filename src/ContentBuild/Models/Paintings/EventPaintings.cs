/*
 * Describes the posters and track pictures of three events as paintings: a scenery method, two
 * colours, the models placed in it, and the part that glows. RaceCourse, ScrapYard and Market each
 * lay a round ground first and then add their props through the smaller methods below them. Sun
 * and NightLights have two uses, as a step of the scenery and as the painting's Lamps, so both
 * draw the glow at the same place. Nothing is built when the list is read; the methods run once a
 * builder is passed to them.
 */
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
    /// <summary>
    /// Radius of the ground. Bay, Dirt and Square divide by it to get 0 at the centre and 1 at the
    /// rim; the props have fixed positions and don't move with it.
    /// </summary>
    private const float GROUND = 4.2f;

    /// <summary>Where the lanterns of the market hang.</summary>
    private static readonly Vector3[] s_Hooks = [.. Enumerable.Range(0, 9).Select(i => V(i * .8f - 3.2f, 3.5f + (i - 4) * (i - 4) * .04f, -1))];

    /// <summary>
    /// Makes new paintings on every read. A name ending in _Skarn also sets Painting.IsSkarn, which
    /// none of the tracks do. A lone actor needs its brackets, because a bare new(...) would be
    /// taken for the whole params array. Vehicles and boats are turned partly aside, while figures
    /// stay near yaw 180, where they face the viewer.
    /// </summary>
    public static IEnumerable<Painting> All =>
    [
        new("Event_Regatta_Brask", PaintingFormat.Poster, RaceCourse, 0xFFFFC878, 0xFFE0793A,
            new("Sea_Tug", .35f, .7f, 138, 3.9f), new("Sea_Kettle", -1.6f, -2.2f, 120, 3.2f)) { Lamps = Sun },
        new("Event_Regatta_Skarn", PaintingFormat.Poster, RaceCourse, 0xFFE8657A, 0xFF4A2244,
            new("Sea_Lien", .35f, .7f, 138, 4.2f), new("Sea_Lien", -1.5f, -2.3f, 120, 3)) { Lamps = Sun },
        new("Event_Derby_Brask", PaintingFormat.Poster, ScrapYard, 0xFFFFE9A8, 0xFF1E9C9C,
            new("Veh_Trundle", .7f, .5f, 215, 3.1f), new("Veh_Runabout", -1.6f, 1, 135, 2)) { Lamps = Sun },
        new("Event_Derby_Skarn", PaintingFormat.Poster, ScrapYard, 0xFFFFB4A0, 0xFF5A3C94,
            new("Veh_Repossessor", .7f, .5f, 215, 3.1f), new("Veh_Lumen", -1.6f, 1, 135, 2)) { Lamps = Sun },
        new("Event_Market_Brask", PaintingFormat.Poster, m => Market(m, Orange, Teal), 0xFFC070B0, 0xFF2A2466,
            new("Hero_Ottoline", -.9f, 1.4f, 165, 2.6f), new("Hero_Wenna", .85f, 1.1f, 200, 2.6f)) { Lamps = NightLights },
        new("Event_Market_Skarn", PaintingFormat.Poster, m => Market(m, Crimson * 1.3f, Slate), 0xFF5A78C8, 0xFF161C40,
            new("Hero_Adjuster", -.95f, 1.4f, 165, 2.95f), new("Hero_Interlude", 1.1f, 1.1f, 200, 2.6f)) { Lamps = NightLights },

        new("Track_Regatta_Wins", PaintingFormat.Track, RaceCourse, 0xFFFFC878, 0xFFE0793A,
            new("Sea_Kettle", -1.1f, 0, 125, 2.4f), new("Sea_Lien", 1.2f, .3f, 235, 2.4f)) { Lamps = Sun },
        new("Track_Regatta_Tugs", PaintingFormat.Track, RaceCourse, 0xFFFFC878, 0xFFE0793A, [new("Sea_Tug", 0, .3f, 128, 3.1f)]) { Lamps = Sun },
        new("Track_Regatta_Liens", PaintingFormat.Track, RaceCourse, 0xFFE8657A, 0xFF4A2244, [new("Sea_Lien", 0, .3f, 128, 3.1f)]) { Lamps = Sun },
        new("Track_Derby_Works", PaintingFormat.Track, ScrapYard, 0xFFFFE9A8, 0xFF1E9C9C,
            new("Troop_Patcher", -.7f, 1.2f, 160, 1.9f), new("Troop_Deckhand", .8f, 1.1f, 200, 1.9f)) { Lamps = Sun },
        new("Track_Derby_Demolition", PaintingFormat.Track, ScrapYard, 0xFFFFB4A0, 0xFF5A3C94,
            [new("Veh_Trundle", 0, .8f, 215, 2.9f)]) { Lamps = Sun },
        new("Track_Market_Cards", PaintingFormat.Track, m => Market(m, Orange, Teal), 0xFFC070B0, 0xFF2A2466,
            [new("Hero_Ottoline", 0, 1.3f, 180, 2.1f)]) { Lamps = NightLights },
        new("Track_Market_Gifts", PaintingFormat.Track, m => Market(m, Teal, Orange), 0xFFC070B0, 0xFF2A2466,
            new("Troop_Deckhand", -.7f, 1.3f, 150, 1.8f), new("Troop_Patcher", .7f, 1.3f, 210, 1.8f)) { Lamps = NightLights },
    ];

    /// <summary>A round piece of land or water, coloured by place.</summary>
    private static void Ground(MeshBuilder m, Vector3 edge, Func<Vector3, Vector3> colour)
    {
        m.PaintHeight = 0;
        // Remembers where the disc's corners begin, so that PaintFrom leaves alone what the
        // builder already holds.
        int first = m.Corners.Count;
        for (int ring = 0; ring < 12; ring++)
        {
            for (int i = 0; i < 48; i++)
            {
                // Both vectors are one ring long, .35, and are multiplied by the ring's number.
                // Ring 0 collapses to triangles at the centre, and 48 steps of 7.5 degrees close
                // the circle.
                Vector3 a = Around(i * 7.5f, GROUND / 12), b = Around(i * 7.5f + 7.5f, GROUND / 12);
                m.Quad(a * (ring + 1), a * ring, b * ring, b * (ring + 1), White);
            }
        }

        m.PaintFrom(first, corner => colour(corner.Position));
        // Added after PaintFrom, so it keeps the edge colour. Its top lies at -.01, just under the
        // disc, where the two surfaces can't coincide.
        m.Drum(0, -.7f, 0, GROUND, .69f, edge, 48, 0);
    }

    /// <summary>A bay at sunset, whose water catches the light behind the boats.</summary>
    private static void RaceCourse(MeshBuilder m)
    {
        Ground(m, Hex(0x176E88), Bay);
        // Flat diamonds, .012 above the water so that they don't merge with it. The second
        // argument of Chance separates the draws for x, z and length; glints behind z = -.6 take
        // the sun's colour.
        for (int i = 0; i < 46; i++)
        {
            float x = (Chance(i, 1) - .5f) * 5.4f, z = 3.4f - Chance(i, 2) * 6, length = .12f + Chance(i, 3) * .3f;
            Vector3 glint = z < -.6f ? Hex(0xFFE9B8) : Hex(0xA8F0F0);
            m.Quad(V(x - length, .012f, z), V(x, .012f, z + .035f), V(x + length, .012f, z), V(x, .012f, z - .035f), glint);
        }

        Sun(m);
        Headland(m, -2.5f, 2.2f, Olive * .9f);
        Headland(m, 2.4f, 1.6f, Teal * .7f);
        // A tower stacked by hand: the walls end at 1.35, the gallery at 1.41 and the lamp at
        // 1.61, where the dome begins. A change to one height must be carried to the parts above
        // it.
        using (m.At(2.25f, .55f, -3.3f))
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
        // The water darkens towards the rim. Over it lies a path of light centred on x = -.5, near
        // the sun's x of -.4, which starts at z = -.4 and grows towards the back. At x = .5, z =
        // -2.4 its strength is .5 * exp(-1 / 1.6), about .27.
        Vector3 water = Mix(Hex(0x2FB4C4), Hex(0x1A7C98), Math.Clamp(place.Length() / GROUND, 0, 1));
        float path = place.X + .5f;
        return Mix(water, Hex(0xFFC27A), Math.Clamp((-place.Z - .4f) / 4, 0, 1) * MathF.Exp(-path * path / 1.6f));
    }

    /// <summary>
    /// Also used alone as Lamps, so only what glows belongs in here. The short rod, .05 deep and
    /// facing the viewer, shows as a flat disc.
    /// </summary>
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
            // The trees follow the round of the hill: for size 2.2 the middle one is at height .97
            // and the outer ones at .62.
            Vector3 tree = V(x + (i - 2) * size * .24f, size * (.44f - MathF.Abs(i - 2) * .08f), -3.2f);
            m.Blob(tree, V(.2f, .24f, .2f), Hex(0x3C6B3A), Hex(0x7FAE4C), i, .14f);
        }
    }

    private static void Buoy(MeshBuilder m, float x, float z, float size)
    {
        // Leans and scales the buoy about its foot before moving it, so the size doesn't shift x
        // and z.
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
        // The scale of 2.5 brings the ends from 1.12 to 2.8, where the leaning poles have their
        // tops.
        using (m.At(0, height, -2.8f, 0, 2.5f))
            Bunting(m, V(-1.12f, 0, 0), V(1.12f, 0, 0), 11);
    }

    /// <summary>A dusty track towards the sun, between two heaps of scrap.</summary>
    private static void ScrapYard(MeshBuilder m)
    {
        Ground(m, Hex(0x8A4A2C), Dirt);
        Sun(m);
        Wheelmarks(m);
        for (int i = 0; i < 28; i++)
        {
            int side = i % 2 * 2 - 1;
            // The heap may rise by .9 for each unit it lies further out, from .5 beside the track,
            // and starts 1.05 from the middle to keep the track open.
            float aside = Chance(i, 2) * 1.7f, y = Chance(i, 3) * (.5f + aside * .9f);
            using (m.At(TurnZ(Chance(i, 4) * 70 - 35) * Move(side * (1.05f + aside), y, -2.2f + Chance(i, 5) * .7f)))
                Crate(m, 0, 0, 0, .7f, i * 31, (i % 5) switch { 0 => Copper, 1 => Steel, 2 => Teal, 3 => Orange * .9f, _ => Dark * 1.8f });
        }

        foreach (int side in BothSides)
            m.Blob(V(side * 2.3f, .3f, -2.6f), V(1.25f, 1.5f, .8f), Hex(0x6A3E38), Hex(0xB07048), 7 + side);
        Cog(m, V(-1.95f, 2.1f, -2.1f), 1, Brass);
        Cog(m, V(2.05f, 1.75f, -2), .72f, Steel * 1.3f);
        Cog(m, V(2.2f, .35f, 1.9f), .4f, Brass);
        Poles(m, 3.7f, Cream);
    }

    private static Vector3 Dirt(Vector3 place)
    {
        // Built like Bay: the bright path is centred on x = -.4, begins at z = 1 and is strongest
        // from z = -4 backwards.
        Vector3 dirt = Mix(Hex(0xE8AE6C), Hex(0xB4683C), Math.Clamp(place.Length() / GROUND, 0, 1));
        float path = place.X + .4f;
        return Mix(dirt, Hex(0xFFE2A4), Math.Clamp((1 - place.Z) / 5, 0, 1) * MathF.Exp(-path * path / 1.8f));
    }

    private static void Wheelmarks(MeshBuilder m)
    {
        // Here i / 4 is the row and i % 4 the mark within it, so the integer division has to come
        // before the float factors. From row 0 to 43 the marks run from z = 3.4 to -3.05 while
        // they get narrower and closer together, which deepens the view. The sway is the same for
        // all four marks of a row.
        for (int i = 0; i < 4 * 44; i++)
        {
            float z = 3.4f - i / 4 * .15f, width = .09f - i / 4 * .0012f;
            float x = (i % 4 * .62f - .93f) * (1 - i / 4 * .012f) + .45f * Sin(i / 4 * 7) - .2f;
            m.Quad(V(x - width, .012f, z), V(x - width, .012f, z + .08f), V(x + width, .012f, z + .08f), V(x + width, .012f, z), Hex(0x9A5834));
        }
    }

    private static void Cog(MeshBuilder m, Vector3 centre, float radius, Vector3 colour)
    {
        // The cog is modelled lying flat around the y axis; turning it by 80 degrees brings its
        // hub round to the viewer.
        using (m.At(Size(radius) * TurnX(80) * Move(centre)))
        {
            m.Drum(0, 0, 0, .8f, .22f, colour, 16, closed: true);
            m.Drum(0, .2f, 0, .26f, .06f, Dark, 10);
            for (int tooth = 0; tooth < 9; tooth++)
            {
                // Nine steps of 40 degrees fill the circle. A tooth reaches from .69 to 1.03 and
                // so is rooted in the disc of radius .8.
                using (m.At(0, 0, 0, tooth * 40))
                    m.Box(.86f, 0, 0, .34f, .21f, .28f, colour, closed: true);
            }
        }
    }

    private static void Market(MeshBuilder m, Vector3 left, Vector3 right)
    {
        Ground(m, Hex(0x2C2450), Square);
        Town(m);
        Stall(m, -1.55f, 14, left);
        Stall(m, 1.55f, -14, right);
        // The cord and the caps don't glow, so they are drawn here and not in NightLights, which
        // is also the painting's Lamps.
        m.Pipe(.02f, Dark, s_Hooks);
        foreach (Vector3 hook in s_Hooks)
            m.Drum(hook.X, hook.Y - .1f, hook.Z, .1f, .1f, Dark, 8);
        NightLights(m);
    }

    /// <summary>Paving at night, in the light of the stalls.</summary>
    private static Vector3 Square(Vector3 place)
    {
        Vector3 paving = Mix(Hex(0x6E5A98), Hex(0x352C66), Math.Clamp(place.Length() / GROUND, 0, 1));
        // Taking the absolute x gives two pools of light, centred at x = -1.3 and 1.3, z = .2.
        // They peak at .75, so some paving colour remains; midway between them the strength is
        // still about .24.
        float aside = MathF.Abs(place.X) - 1.3f, before = place.Z - .2f;
        return Mix(paving, Hex(0xFFB868), .75f * MathF.Exp(-(aside * aside + before * before) / 1.5f));
    }

    /// <summary>Gables with lit windows behind the stalls.</summary>
    private static void Town(MeshBuilder m)
    {
        for (int i = 0; i < 7; i++)
        {
            // The houses stand .98 apart and are .94 wide. The middle one is .9 lower, which opens
            // the sky between the stalls.
            float x = (i - 3) * .98f, height = 1.9f + Chance(i, 1) * .9f - (i == 3 ? .9f : 0);
            Vector3 wall = Mix(Hex(0x4A3C80), Hex(0x2E4A84), Chance(i, 2));
            m.Box(x, 0, -3.3f, .94f, height, .5f, wall, .02f);
            m.Horn(V(x, height, -3.3f), new Vector2(1.04f, .6f), V(x, height + .55f, -3.3f), new Vector2(.06f, .5f), wall * .7f);
            for (int k = 0; k < 4; k++)
            {
                // Two columns and two rows, k % 2 and k / 2. The draws start at 3 because 1 and 2
                // already decide height and wall colour.
                if (Chance(i, 3 + k) > .3f)
                    m.Pane(x + (k % 2 - .5f) * .4f, height - .45f - k / 2 * .5f, -3.04f, .17f, .26f, .03f, Warm, 1);
            }
        }
    }

    /// <summary>The lanterns, and the moon over the roofs.</summary>
    private static void NightLights(MeshBuilder m)
    {
        Lanterns(m);
        using (m.Glowing(.4f))
            m.Rod(V(.95f, 3.86f, -4.2f), V(.95f, 3.86f, -4.15f), .34f, Hex(0xFFF0D0), 40, bevel: 0);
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
                // Each stripe is tilted about its own middle and then moved sideways, so the six
                // line up as one slope that falls towards the viewer.
                using (m.At(TurnX(22) * Move(stripe * .42f - 1.05f, 2.35f, .2f)))
                    m.Box(0, 0, 0, .42f, .08f, 1.6f, stripe % 2 == 0 ? colour : Cream, .02f, closed: true);
            }

            // At z = .8 the awning's underside has dropped from 2.35 to about 2.11, so posts of
            // 2.15 end inside the cloth.
            foreach (int side in BothSides)
                m.Rod(V(side * 1.08f, 0, .8f), V(side * 1.08f, 2.15f, .8f), .05f, Wood);
            Cask(m, -.7f, .9f, .4f, Teal, 1.2f);
            Crate(m, .65f, .9f, .4f, .5f, 20, Plank);
            PickleJar(m, -1.2f, 1.3f, 4);
            Lamp(m, 0, .9f, .5f, .16f);
        }
    }
}
