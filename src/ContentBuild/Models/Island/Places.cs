/*
 * Supplies the recipes for the landmark models, in which each name is paired with a function that
 * draws it into a MeshBuilder. Place makes the full-size model, drawn through Backdrop.Build, and
 * Landmark makes two recipes from one drawing function: the full-size one, and a scaled copy with
 * less detail for the world map. The drawing methods keep no state of their own, so what they
 * share is the builder, and one of them can be called inside another's transform, as Hook does
 * with Nettle. Height 0 is the ground, and transforms and glow last until their using ends, so the
 * nesting of the blocks decides what is tilted, scaled or lit.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// One thing for each island that nobody forgets. They are much larger than the buildings, and turned by 35 degrees they
/// face the camera of a battle. Most can also be seen on the world map: <c>Map_Place_Teapot</c>.
/// </summary>
internal sealed partial class Places : IModelSource
{
    /// <summary>
    /// How far bases and poles reach below height 0. It has to stay deeper than the sea, which
    /// Ripple draws at -1.45 and Foam at -1.3, or a base would end in the air above the water.
    /// </summary>
    private const float FOOTING = 2;

    /// <summary>On the map, few faces are enough.</summary>
    private const float MAP_DETAIL = .55f;

    /// <summary>
    /// Colours that this class needs and the shared palette is not asked for. Darker and lighter
    /// shades are made by multiplying them, as with s_Tallow * .85f in Candle.
    /// </summary>
    private static readonly Vector3 s_China = Hex(0x2F62A8), s_Rust = Hex(0xA5532E), s_Tallow = Hex(0xF3E6C4);

    /// <summary>
    /// The first three get a full-size recipe only; a Landmark call is spread into two, so Door
    /// gives Place_Door_Model01 and Map_Place_Door. The names end up in the recipe names, so
    /// renaming one here renames its models. The number is the map scale, chosen against the size
    /// of the drawing: the nettle is 1.5 high and gets .5, the washing is over 8 wide and gets .15.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        Place("Teaspoon", Teaspoon), Place("Mast", Mast), Place("Candle", m => Candle(m, 0, 0, .3f, 1.1f, 1)),

        // On the map, these surprise those who look at areas without buildings.
        .. Landmark("Door", Door, .17f), .. Landmark("Cauldron", Cauldron, .17f), .. Landmark("Washing", BigWashing, .15f),
        .. Landmark("CrookedLight", CrookedLight, .17f), .. Landmark("Nettle", Nettle, .5f),
        .. Landmark("Teapot", Teapot, .23f), .. Landmark("Hook", Hook, .23f), .. Landmark("Geyser", Geyser, .42f),
        .. Landmark("Carousel", Carousel, .21f), .. Landmark("Ferry", Ferry, .18f), .. Landmark("PostRock", PostRock, .23f),
        .. Landmark("GreatWinch", GreatWinch, .25f, V(9.8f, 2.1f)), .. Landmark("Candles", Candles, .24f), .. Landmark("Steps", Steps, .23f),
        .. Landmark("SaltCellar", SaltCellar, .23f), .. Landmark("Lamppost", Lamppost, .23f), .. Landmark("Whiskers", Whiskers, .23f),
        .. Landmark("Paperweight", Paperweight, .26f), .. Landmark("Compass", Compass, .24f), .. Landmark("Farewell", Farewell, .21f),
        .. Landmark("Umbrella", Umbrella, .21f), .. Landmark("Foghorn", Foghorn, .25f, V(7.3f, 3.1f)), .. Landmark("LongTable", LongTable, .18f),
        .. Landmark("Magnifier", Magnifier, .24f), .. Landmark("Anchor", Anchor, .21f),
    ];

    /// <summary>
    /// The drawing function is passed on to Backdrop.Build and not called here, so anything
    /// Landmark adds to it, such as the ripple, goes through Backdrop as well.
    /// </summary>
    private static ModelRecipe Place(string name, Action<MeshBuilder> build) =>
        new($"Place_{name}_Model01", m => Backdrop.Build(m, build)) { Facing = ModelFacing.Backward };

    /// <param name="size">Its scale on the world map.</param>
    /// <param name="dip">Where its chain enters the sea.</param>
    private static ModelRecipe[] Landmark(string name, Action<MeshBuilder> build, float size, Vector2? dip = null) =>
    [
        Place(name, m =>
        {
            // The ring is drawn after the model and in the same full-size units, so dip is given
            // in the coordinates of the drawing. For GreatWinch, whose chain runs from (.9, 4.1,
            // 0) to (11.6, -3, 2.5), x 9.8 is 83% of the way, where z is about 2.1. Move the chain
            // and the dip has to move too. Null means no ring.
            build(m);
            if (dip is { } place)
                Ripple(m, place);
        }),
        new($"Map_Place_{name}", m =>
        {
            // The foam is drawn inside this scale as well, so the same dip fits both models. At
            // GreatWinch's .25, the foam's height of -1.3 becomes -.325 on the map.
            using (m.At(-.06f, 0, -.05f, 0, size))
            {
                build(m);
                if (dip is { } place)
                    Foam(m, place);
            }
        }) { Facing = ModelFacing.Backward, Detail = MAP_DETAIL, ThinnestRod = MapPieces.THINNEST_ROD },
    ];

    /// <summary>A ring of foam on the sea around a battle.</summary>
    private static void Ripple(MeshBuilder m, Vector2 place)
    {
        // The surface is the height of the sea in a battle. INSIDE is the fixed inner radius; only
        // the outer edge is wavy.
        const float SURFACE = -1.45f, INSIDE = .5f;
        const int PIECES = 22;
        Vector3 foam = Hex(0x9CF2E2);
        for (int i = 0; i < PIECES; i++)
        {
            // Two triangles fill one piece between the inner and the outer edge. Both use the
            // corners of piece i + 1, so neighbours share their edges and no gap opens.
            m.Triangle(At(i, INSIDE), At(i + 1, Outside(i + 1)), At(i, Outside(i)), foam, plain: true);
            m.Triangle(At(i, INSIDE), At(i + 1, INSIDE), At(i + 1, Outside(i + 1)), foam, plain: true);
        }

        // A full turn is shared out over the pieces, so corner 22 falls on corner 0 and closes the
        // ring.
        Vector3 At(int piece, float radius) => V(place.X, SURFACE, place.Y) + Around(piece * 360f / PIECES, radius);

        // The outer radius swings between .56 and .76, in two whole waves for one turn: .66 at
        // piece 0, and a first peak between pieces 2 and 3. The number of waves must stay whole,
        // or the edge would jump where the last piece meets the first.
        static float Outside(int piece) => INSIDE + .16f + .1f * MathF.Sin(piece * 2 * MathF.Tau / PIECES);
    }

    private static void Foam(MeshBuilder m, Vector2 place)
    {
        // The trail is given as points on the plan without a height, so the transform lowers it to
        // the sea. For a dip at (9.8, 2.1) it runs from (9.5, 2) to (10.9, 1.9).
        const float SURFACE = -1.3f;
        using (m.At(0, SURFACE, 0))
            MapProps.Trail(m, place - V(.3f, .1f), place + V(1.1f, -.2f), .55f, 7);
    }

    /// <summary>A front door without a house, and its mat.</summary>
    private static void Door(MeshBuilder m)
    {
        // The plinth ends at .3 and the step on it at .6, which is why the posts, the door and the
        // mat all start at .6. Change one of these heights and the rest must follow.
        m.Box(0, -FOOTING, 0, 5, FOOTING + .3f, 3.4f, DarkStone, .12f, Stone);
        m.Box(0, .3f, -.2f, 4.4f, .3f, 2.2f, Stone, .1f, White);
        foreach (int side in BothSides)
        {
            m.Box(side * 1.7f, .6f, -.6f, .6f, 5.4f, .7f, White, .08f);
            m.Box(side * 1.7f, .6f, -.6f, .8f, .5f, .9f, Cream, .06f);
        }

        m.Box(0, 6, -.6f, 4.6f, .6f, 1, White, .08f, Cream);
        m.Prism([V(-2.3f, .35f), V(2.3f, .35f), V(2.3f, -1.2f), V(-2.3f, -1.2f)], 6.6f, 6.9f, .06f, Orange, Oilskin);
        m.Box(0, .6f, -.6f, 2.8f, 5.4f, .3f, Teal, .05f);
        // Four panels, two by two: i % 2 picks the column at -.6 or .6, and the whole-number
        // division i / 2 picks the row at 1.1 or 3.4. They reach a little in front of the door,
        // whose face is at -.45, so that they stand out.
        for (int i = 0; i < 4; i++)
            m.Box(i % 2 * 1.2f - .6f, 1.1f + i / 2 * 2.3f, -.42f, .9f, 1.8f, .1f, LightTeal, .05f);
        m.Ball(V(1.05f, 3, -.2f), .24f, Brass, 10, 6);
        m.Box(0, 3.05f, -.36f, .9f, .2f, .1f, Brass, .02f);
        using (m.Glowing(.9f))
            m.Drum(0, 5.3f, -.42f, .42f, .1f, Warm, 12, 0);
        Lamp(m, -1.7f, 4.2f, -.05f, .26f);
        m.Box(0, .6f, .75f, 2.2f, .1f, 1, s_Rust, .03f, Copper);
        Cask(m, 2.1f, .3f, 1.1f, Olive, 2.2f);
        m.Blob(V(2.1f, 1.7f, 1.1f), V(.55f, .5f, .55f), DarkOlive, Olive, 4);
    }

    /// <summary>Soup for an island, with a ladle to match.</summary>
    private static void Cauldron(MeshBuilder m)
    {
        m.Drum(0, -FOOTING, 0, 3, FOOTING + .2f, DarkStone, 12, .1f, Stone);
        // Nine flames, 40 degrees apart, make a full ring. Each tip is 12 degrees further round
        // and slightly further out than its foot, so that the fire seems to curl around the pot.
        for (int i = 0; i < 9; i++)
        {
            using (m.Glowing(.8f))
                m.Horn(Around(i * 40, 1.9f, .2f), V(.5f, .5f), Around(i * 40 + 12, 2.1f, 1 + Chance(i, 3) * .5f), V(.05f, .05f), Wax, Warm);
        }

        // The outline climbs the outside, crosses the rim at 4.15, drops inside to 3.85 and ends
        // on the axis, which makes the surface of the soup. There is one colour for each stretch
        // between two points, here nine for ten points, so a new point needs a new colour. This
        // goes for the other Lathe calls too.
        m.Lathe([(1.2f, .7f), (2.3f, 1.2f), (2.75f, 2.2f), (2.6f, 3.2f), (2.3f, 3.7f), (2.65f, 3.95f), (2.65f, 4.15f), (2.25f, 4.15f),
            (2.2f, 3.85f), (0, 3.85f)],
            16, Copper * .7f, Copper * .9f, Copper, Copper * 1.08f, Copper * .9f, Brass, Brass, Copper * .6f, Hex(0xE88A2C));
        Vector3[] colours = [Olive, Cream, Orange];
        // Steps of 137 degrees, close to the golden angle, with a growing radius scatter the
        // pieces in a spiral without visible rows. The last one is at 1.84, within the soup's 2.2,
        // and they float half sunk because their centres are just above its surface.
        for (int i = 0; i < 9; i++)
            m.Ball(Around(i * 137, .4f + i * .18f, 3.9f), .16f + Chance(i, 1) * .12f, colours[i % 3], 7, 4);
        foreach (int side in BothSides)
            m.Pipe(.16f, Dark, V(side * 2.6f, 3, .3f), V(side * 3.2f, 3.1f, .3f), V(side * 3.2f, 3.1f, -.5f), V(side * 2.6f, 3, -.5f));
        m.Rod(V(-.6f, 3.7f, .4f), V(-2.9f, 7.2f, -.4f), .17f, Plank, 8);
        m.Ball(V(-2.95f, 7.3f, -.42f), .3f, Orange, 8, 5);
        SmokeSpot(m, V(.6f, 4.3f, 0));
    }

    private static void BigWashing(MeshBuilder m)
    {
        Vector3[] colours = [White, Hex(0x8FC7E8), Hex(0xF6B6C1), White, Oilskin, Hex(0xB8A4DC)];
        m.Blob(V(0, -.6f, 0), V(4.6f, 1, 2.2f), DarkStone, Stone, 8);
        for (int row = 0; row < 2; row++)
        {
            // Row 0 hangs at z -1.2 and height 5.6, row 1 at z 1 and height 3.9. The difference in
            // height lets the washing of one row be seen over the other.
            float z = row * 2.2f - 1.2f, top = 5.6f - row * 1.7f;
            foreach (int side in BothSides)
            {
                m.Rod(V(side * 4, -FOOTING, z), V(side * 4.2f, top + .5f, z), .16f, Wood, 7);
                m.Rod(V(side * 4.2f, top, z - .6f), V(side * 4.2f, top, z + .6f), .1f, Orange, 6);
            }

            m.Rod(V(-4.2f, top, z), V(4.2f, top, z), .05f, Rope, 4);
            // Taken after the poles and the rope are drawn, so that those stay still and only what
            // follows, the washing and its pegs, will sway.
            int from = m.Corners.Count;
            for (int i = 0; i < 4; i++)
            {
                float x = i * 2 - 3.85f, drop = 1.9f + Chance(i, row) * 1.3f, width = 1.65f;
                // Each piece of washing is two sheets that meet at the belly, pushed out by .35
                // there and by .12 at the hem, so it looks filled by wind. Pieces are 1.65 wide
                // and 2 apart, which leaves gaps of .35; the last ends at 3.8, short of the pole.
                Vector3 belly = V(0, -drop * .5f, .35f), hem = V(0, -drop, .12f), a = V(x, top, z), b = V(x + width, top, z);
                Vector3 colour = colours[(i + row * 3) % colours.Length];
                m.Sheet(a + belly, b + belly, b, a, colour);
                m.Sheet(a + hem, b + hem, b + belly, a + belly, colour * .95f);
                foreach (Vector3 peg in (ReadOnlySpan<Vector3>)[a, b])
                    m.Box(peg.X, top - .12f, z + .03f, .12f, .3f, .1f, Plank, 0, closed: true);
            }

            // The weight grows with the distance below the rope: nothing at the rope, 1 for a hem
            // that hangs 2 lower. This must come before the next row is drawn, so that its poles
            // are not taken along.
            m.SwayFrom(from, p => (top - p.Y) * .5f);
        }
    }

    /// <summary>It leans, and it knows.</summary>
    private static void CrookedLight(MeshBuilder m)
    {
        m.Blob(V(0, -.7f, 0), V(3, 1.3f, 2.8f), Hex(0x6B5A60), Hex(0x9A8580), 5);
        // What is drawn in this block leans together: the tower, its lamp and the windows. The
        // rock before it and the props after it stay upright in the world.
        using (m.At(TurnZ(13) * Move(-.4f, 0, 0)))
        {
            Vector3 red = Hex(0xC8402E);
            m.Lathe([(1.75f, -.6f), (1.6f, .8f), (1.45f, 2.1f), (1.3f, 3.4f), (1.15f, 4.7f), (1.02f, 6)], 12, White, red, White, red, White);
            m.Drum(0, 6, 0, 1.5f, .22f, Dark, 12, .05f);
            using (m.Glowing(1))
                m.Drum(0, 6.22f, 0, .72f, 1.05f, Warm, 10, 0);
            for (int i = 0; i < 6; i++)
                m.Rod(Around(i * 60, .85f, 6.2f), Around(i * 60, .85f, 7.3f), .07f, Dark, 4);
            m.Dome(V(0, 7.25f, 0), 1.15f, .8f, 12, red, red * 1.1f);
            m.Ball(V(0, 8.1f, 0), .17f, Brass, 7, 4);
            // The windows move inwards by .17 for each 1.7 of height, because the tower narrows at
            // nearly that rate. With a fixed distance, the upper ones would hang in front of the
            // wall.
            for (int i = 0; i < 3; i++)
                Window(m, 0, 1 + i * 1.7f, 1.5f - i * .17f, .45f, .6f);
        }

        // the props that keep it from leaning further
        foreach (int side in BothSides)
            m.Rod(V(-3.6f, -FOOTING, side * 1.1f), V(-1.9f, 3.6f, side * .5f), .15f, Plank, 6);
        // A crossbar that ties the two props together. They stand on the side to which the tower
        // leans, and their tops end inside its wall, so no gap shows.
        m.Box(-2.75f, .9f, 0, .2f, .2f, 2.2f, Wood);
    }

    /// <summary>A rock of that shape, or a pot of that size; the keepers have never agreed.</summary>
    private static void Teapot(MeshBuilder m)
    {
        m.Blob(V(0, -1, 0), V(3.3f, 1.4f, 3), Stone * .9f, White, 7);
        m.Lathe([(1.5f, .1f), (1.7f, .35f), (2.5f, 1.1f), (2.8f, 2), (2.72f, 2.6f), (2.3f, 3.4f), (1.5f, 3.9f)], 16,
            s_China, White, White, s_China, White, White);
        for (int i = 0; i < 8; i++)
            m.Ball(Around(i * 45, 2.68f, 2.3f), .26f, White, 7, 4);
        // The lid starts at 3.85, just below the body's neck at 3.9, and is wider than it, 1.62
        // against 1.5, so it covers the opening.
        m.Lathe([(1.62f, 3.85f), (1.6f, 4.02f), (1, 4.5f), (.3f, 4.7f)], 14, s_China, White, White);
        m.Ball(V(0, 4.95f, 0), .36f, s_China, 9, 6);
        m.Pipe(.38f, White, V(-2.3f, 1.4f, 0), V(-3.4f, 1.9f, 0), V(-3.9f, 3, 0), V(-4.5f, 3.75f, 0));
        m.Rod(V(-4.4f, 3.6f, 0), V(-4.75f, 4, 0), .46f, s_China, 9);
        m.Pipe(.27f, White, V(2.2f, 3.2f, 0), V(3.4f, 3.5f, 0), V(4.1f, 2.7f, 0), V(3.8f, 1.6f, 0), V(2.6f, 1.3f, 0));
        SmokeSpot(m, V(-4.85f, 4.2f, 0));
    }

    private static void Teaspoon(MeshBuilder m)
    {
        m.Pebble(V(0, .12f, 0), V(.8f, .16f, 1.15f), Steel, 2, 12, 5, Hex(0xC8D2D8));
        m.Rod(V(0, .2f, -1), V(0, .5f, -4), .13f, Steel, 6, .09f);
        m.Pebble(V(0, .5f, -4.1f), V(.26f, .1f, .4f), Brass, 2, 8, 4);
    }

    /// <summary>Nobody has seen the fish it was made for.</summary>
    private static void Hook(MeshBuilder m)
    {
        m.Blob(V(0, -.8f, 0), V(2.9f, 1.3f, 2.6f), DarkStone, Stone, 9);
        m.Pipe(.42f, s_Rust, V(1.6f, 6.2f, 0), V(1.6f, 2.6f, 0), V(1.1f, 1.1f, 0), V(-.2f, .4f, 0), V(-1.5f, .9f, 0), V(-2.2f, 2.2f, 0), V(-2.25f, 3.4f, 0));
        m.Rod(V(-2.25f, 3.3f, 0), V(-2.1f, 5, 0), .44f, s_Rust * 1.15f, 8, .03f);
        m.Rod(V(-2.1f, 3.9f, 0), V(-1.2f, 2.8f, 0), .3f, s_Rust, 6, .03f);
        for (int i = 0; i < 8; i++)
        {
            // Eight straight rods form the eye, each starting where the one before ended. The
            // circle has its centre at 6.9 and a radius of .75, so its lowest point, 6.15, meets
            // the top of the shank at 6.2.
            Vector3 a = V(1.6f + Cos(i * 45) * .75f, 6.9f + Sin(i * 45) * .75f, 0), b = V(1.6f + Cos(i * 45 + 45) * .75f, 6.9f + Sin(i * 45 + 45) * .75f, 0);
            m.Rod(a, b, .22f, s_Rust, 6);
        }

        for (int i = 0; i < 3; i++)
            m.Rod(V(1.6f, 4.2f + i * .35f, 0), V(1.6f, 4.45f + i * .35f, 0), .56f, Rope, 9);
        m.Pipe(.12f, Rope, V(1.6f, 4.4f, .5f), V(3, 3, .6f), V(3.2f, .5f, 1), V(4.4f, -.4f, 1.6f));
        for (int i = 0; i < 7; i++)
        {
            // Seven steps of 51 degrees go nearly once round the rock. Nettle notes its own first
            // corner, so these plants sway and the hook does not.
            using (m.At(Around(i * 51, 1.6f + Chance(i, 2), .1f), i * 70, 1.2f))
                Nettle(m);
        }
    }

    private static void Nettle(MeshBuilder m)
    {
        int from = m.Corners.Count;
        float height = 1.5f;
        m.Rod(V(0, -.2f, 0), V(0, height, 0), .05f, Hex(0x3F6B34), 4);
        for (int i = 0; i < 8; i++)
        {
            // Leaves come in opposite pairs, and each pair is turned by 90 degrees from the one
            // below. Leaves 2 and 3 are both at height .59 and point to 90 and 270 degrees. The
            // reach shrinks towards the top.
            float y = .25f + i / 2 * .34f, reach = .6f - i * .045f;
            Vector3 out1 = Around(i * 180 + i / 2 * 90, reach, y - .05f), side = Around(i * 180 + i / 2 * 90 + 90, .17f);
            // The four corners are the stem, one edge, the tip and the other edge. Multiplying by
            // (.5, 1, .5) halves the way out but keeps the height, and the extra .12 lifts the
            // edges above the tip, so the leaf droops at its end.
            m.Sheet(V(0, y + .1f, 0), out1 * V(.5f, 1, .5f) + side + V(0, .12f, 0), out1, out1 * V(.5f, 1, .5f) - side + V(0, .12f, 0),
                i % 3 == 0 ? Hex(0x6FB04A) : Hex(0x4C8F3E));
        }

        // Sway grows with height. The stem starts at -.2, and Max keeps that buried part at zero
        // instead of giving it a negative weight.
        m.SwayFrom(from, p => MathF.Max(p.Y, 0) * .3f);
    }

    /// <summary>A hot spring above terraces of small basins, which it has built itself.</summary>
    private static void Geyser(MeshBuilder m)
    {
        const int RINGS = 3;
        Vector3 low = Hex(0x9C7656), high = Hex(0xCDB08A), rim = Hex(0xEADCBE), water = Hex(0xA6E4DA);
        m.Lathe([(2.2f, -FOOTING), (2, -.6f), (1.5f, .3f), (.85f, 1.3f), (.48f, 1.95f), (.4f, 2.25f), (.22f, 2.15f)], 12,
            low * .8f, low, Mix(low, high, .5f), high, high, Dark);
        for (int ring = 0; ring < RINGS; ring++)
        {
            // Nine, seven and five basins, in rings that get narrower and higher: radius 2.3, 1.68
            // and 1.06. More than five rings would bring the count to zero or below.
            int count = 9 - ring * 2;
            for (int i = 0; i < count; i++)
            {
                // The second number given to Chance differs for size, lift and colour, so that
                // these vary independently of each other.
                float size = (1.05f - ring * .17f) * (.8f + .4f * Chance(i, ring)), lift = .3f * Chance(i, ring + 5);
                using (m.At(Around(i * 360f / count + ring * 25, 2.3f - ring * .62f, -.85f + ring * .78f + lift), i * 40))
                {
                    // The wall goes down to -1.1 so that the basin grows out of the slope instead
                    // of floating. The water is slightly wider than the inner edge of the rim and
                    // .005 lower, so its border is hidden.
                    m.Lathe([(size * 1.12f, -1.1f), (size * 1.02f, -.1f), (size, .05f), (size * .86f, .05f)], 8, Mix(low, high, ring * .3f), high, rim);
                    m.Lathe([(size * .88f, .045f), (0, .045f)], 8, water * (.9f + .2f * Chance(i, ring + 9)));
                }
            }
        }

        SmokeSpot(m, V(0, 2.3f, 0));
    }

    private static void Carousel(MeshBuilder m)
    {
        Vector3[] horses = [White, Crimson, Oilskin, LightTeal, Hex(0xB678D6), Orange];
        m.Drum(0, -FOOTING, 0, 3.4f, FOOTING + .5f, Crimson, 16, .08f, Plank);
        m.Drum(0, .5f, 0, .75f, 3.6f, Cream, 12, .05f);
        for (int i = 0; i < 12; i++)
        {
            Vector3 foot = Around(i * 30, 2.6f, .5f);
            // Even steps carry a pole and a horse, and all twelve have a bulb. There are six
            // horses, so the array needs six colours. For even steps i % 4 is 0 or 2, which puts
            // the horses by turns at .8 and 1.2 above the floor; the extra 90 degrees turns them
            // along the circle.
            if (i % 2 == 0)
            {
                m.Rod(foot, foot + V(0, 3.4f, 0), .07f, Brass, 5);
                using (m.At(foot + V(0, .8f + i % 4 * .2f, 0), i * 30 + 90))
                {
                    m.Pebble(Vector3.Zero, V(.26f, .3f, .62f), horses[i / 2], 2.4f, 8, 5);
                    m.Rod(V(0, .1f, .45f), V(0, .7f, .75f), .17f, horses[i / 2], 6);
                    m.Pebble(V(0, .78f, .92f), V(.13f, .14f, .3f), horses[i / 2], 2, 7, 4);
                }
            }

            using (m.Glowing(1))
                m.Ball(Around(i * 30, 3.65f, 3.85f), .17f, i % 2 == 0 ? Warm : Wax, 6, 4);
        }

        TentRoof(m, 3.9f, 3.75f, 6.2f, .3f, 12, Crimson, Cream);
        m.Ball(V(0, 6.5f, 0), .3f, Brass, 8, 5);
        m.Rod(V(0, 6.4f, 0), V(0, 7.7f, 0), .06f, Wood, 5);
        Pennant(m, V(0, 7.7f, 0), 1.1f, Orange);
    }

    /// <summary>A pole with flags and lanterns to four sides, high enough for people to walk under.</summary>
    private static void Mast(MeshBuilder m)
    {
        m.Rod(V(0, -.2f, 0), V(0, 3.7f, 0), .09f, Cream, 6);
        m.Ball(V(0, 3.8f, 0), .17f, Brass, 7, 4);
        for (int i = 0; i < 4; i++)
        {
            // The ends are at the corners, 3.4 out, and at height 2.2, which leaves room for
            // people below the flags.
            Vector3 end = Around(i * 90 + 45, 3.4f, 2.2f);
            Bunting(m, V(0, 3.6f, 0), end, 6);
            m.Rod(V(end.X, -.2f, end.Z), end + V(0, .1f, 0), .05f, Wood, 5);
            using (m.Glowing(1))
                m.Ball(end + V(0, .25f, 0), .2f, i % 2 == 0 ? Warm : Wax, 7, 5);
        }
    }

    private static void Ferry(MeshBuilder m)
    {
        Vector2[] hull = [V(-5.6f, 1.5f), V(3.8f, 1.9f), V(6.6f, 0), V(3.8f, -1.9f), V(-5.6f, -1.5f)];
        Vector2[] house = [V(-4.4f, 1.15f), V(2.6f, 1.35f), V(3.4f, 0), V(2.6f, -1.35f), V(-4.4f, -1.15f)];
        // The tilt covers the whole ship with its flags, its lifeboat and the spot for smoke. The
        // rocks at the end are drawn outside it and stay level.
        using (m.At(TurnX(5) * TurnZ(-3)))
        {
            m.Prism(hull, -FOOTING, -.3f, 0, s_Rust, closed: true);
            m.Prism(hull, -.3f, 1.1f, .08f, DarkTeal, Plank);
            m.Prism(house, 1.1f, 2.5f, .06f, White, Cream);
            m.Prism([.. house.Select(p => p * .72f)], 2.5f, 3.7f, .06f, White, Orange);
            // The side of the deckhouse flares from 1.15 to 1.35 along its length, so each window
            // is set .02 further out than the last.
            for (int i = 0; i < 7; i++)
                Window(m, i * .95f - 3.7f, 1.5f, 1.2f + i * .02f, .55f, .55f);
            for (int i = 0; i < 4; i++)
                Window(m, i * 1 - 2.2f, 2.85f, .93f, .6f, .5f);
            m.Drum(-1.2f, 3.7f, 0, .62f, 2, Orange, 12, .05f, Dark);
            m.Drum(-1.2f, 4.7f, 0, .66f, .35f, White, 12, 0);
            m.Rod(V(2, 3.6f, 0), V(2, 5.8f, 0), .07f, Wood, 5);
            Bunting(m, V(2, 5.7f, 0), V(5.9f, 1.3f, 0), 7);
            Lifeboat(m, V(-3.8f, 2.5f, 0));

            // the number for whoever is next
            m.Box(.4f, 3.95f, .75f, 1.9f, 1, .16f, Gunmetal, .03f, closed: true);
            m.Pane(.4f, 4.1f, .85f, 1.5f, .7f, .04f, Ice, .8f);
            SmokeSpot(m, V(-1.2f, 5.8f, 0));
        }

        for (int i = 0; i < 5; i++)
            m.Blob(V(i * 2.4f - 5, -1.5f, 2.1f + Chance(i, 4) * .5f), V(1.2f, .7f, .7f), DarkStone, Stone, i);
    }

    /// <summary>It lies across the ship, open, with two benches.</summary>
    private static void Lifeboat(MeshBuilder m, Vector3 place)
    {
        Vector2[] hull = [V(-.36f, -.6f), V(-.36f, .6f), V(0, 1.1f), V(.36f, .6f), V(.36f, -.6f), V(0, -1.1f)];
        using (m.At(place.X, place.Y, place.Z))
        {
            m.Prism(hull, 0, .42f, .03f, Orange, Cream);
            // A smaller, dark copy of the outline, only .02 high, lies on the hull and makes it
            // look hollow. The outline is centred on the origin, so scaling it leaves an even rim.
            // The benches are wider than the dark part and rest on that rim.
            m.Prism([.. hull.Select(p => p * .74f)], .42f, .44f, 0, DarkTeal, DarkTeal);
            foreach (int side in BothSides)
                m.Box(0, .44f, side * .35f, .6f, .05f, .16f, Cream, 0);
        }
    }

    /// <summary>A stack of chalk with a letterbox for birds.</summary>
    private static void PostRock(MeshBuilder m)
    {
        Vector3 chalk = Hex(0xF3EFE2), shade = Hex(0xC9C3B4);
        m.Lathe([(3, -FOOTING), (2.6f, -.4f), (2.1f, 1), (2.3f, 2.2f), (1.8f, 3.4f), (1.95f, 4.3f), (0, 4.5f)], 9, shade, chalk, shade,
            chalk, shade, Hex(0x8DAA5C));
        m.Blob(V(2.6f, -.8f, .8f), V(1.3f, 1.6f, 1.2f), shade, chalk, 3);
        m.Blob(V(-2.4f, -1.1f, 1.3f), V(1.2f, 1.2f, 1), shade, chalk, 6);
        Vector3 red = Hex(0xD23A2E);
        m.Drum(0, 4.3f, 0, .95f, 2.6f, red, 12, .05f);
        m.Drum(0, 4.3f, 0, 1.08f, .35f, Ink, 12, .04f);
        m.Drum(0, 6.9f, 0, 1.12f, .25f, red * 1.1f, 12, .05f);
        m.Dome(V(0, 7.15f, 0), 1.02f, .5f, 12, red);
        m.Box(0, 6.2f, .88f, 1, .22f, .2f, Ink, 0, closed: true);
        m.Box(0, 5.2f, .9f, .7f, .7f, .12f, White, .02f, closed: true);
        for (int i = 0; i < 7; i++)
        {
            // The first two gulls sit on top of the box, the others on the grass at a radius of
            // 1.5 or so, clear of the box, which is about 1.1 wide at its foot.
            using (m.At(Around(i * 53, i < 2 ? .3f : 1.5f + Chance(i, 4) * .4f, i < 2 ? 7.55f : 4.4f), i * 77, 2.2f))
                Gull(m);
        }
    }

    private static void GreatWinch(MeshBuilder m)
    {
        Landmarks.Foundation(m, 5, 3.9f, .4f, boulders: 7);
        m.Rod(V(0, 3, -1.5f), V(0, 3, 1.5f), 1.35f, Wood, 14);
        // Six turns, each .25 wide at a spacing of .44, leave gaps through which the wood shows.
        for (int i = 0; i < 6; i++)
            m.Rod(V(0, 3, i * .44f - 1.25f), V(0, 3, i * .44f - 1), 1.55f, i % 2 == 0 ? Dark : Steel, 14);
        foreach (int side in BothSides)
        {
            m.Box(0, .4f, side * 1.75f, 3.2f, .5f, .5f, Teal);
            foreach (int leg in BothSides)
                m.Rod(V(leg * 1.9f, .3f, side * 1.75f), V(0, 3.2f, side * 1.75f), .24f, Teal, 6);
        }

        using (m.At(0, 3, 2.15f))
            HandWheel(m, 2.5f, .2f, 8, Orange, Steel, Brass);
        // The chain starts 1.42 from the axle, between the drum's 1.35 and the turns' 1.55, so it
        // seems to unwind from it. It ends at -3, well under the sea, where the end cannot be
        // seen.
        Chain(m, V(.9f, 4.1f, 0), V(11.6f, -3, 2.5f), .8f, Dark);
        m.Box(-2.1f, .4f, 1.5f, 1, .8f, .7f, Crimson, .04f, Bone);
        m.Box(-2.1f, 1.4f, 1.5f, 1.5f, .6f, .1f, Paper, .02f, closed: true);
    }

    private static void Candles(MeshBuilder m)
    {
        m.Blob(V(0, -.9f, 0), V(3.4f, 1.3f, 3), DarkSlate, Violet, 11);
        Candle(m, 0, 0, 1.25f, 6, 1);
        Candle(m, -2.1f, .6f, .85f, 3.7f, 2);
        Candle(m, 1.9f, .9f, .75f, 2.7f, 3);
        Candle(m, -.6f, 2, .55f, 1.7f, 4);
        Candle(m, 1.2f, -1.9f, .7f, 4.3f, 5);
    }

    /// <summary>
    /// Lip, drips, wick and flame are sized by the radius, so candles of any thickness keep their
    /// shape: at radius 1.25 and height 6 the flame ends at about 8.4. The seed turns the candle
    /// and sets the lengths of its drips, so neighbours need different seeds to look different.
    /// </summary>
    private static void Candle(MeshBuilder m, float x, float z, float radius, float height, int seed)
    {
        using (m.At(x, 0, z, seed * 50))
        {
            m.Lathe([(radius * 1.5f, -.3f), (radius * 1.25f, .12f), (radius, .35f), (radius * .97f, height), (radius * .75f, height + radius * .1f),
                (0, height - radius * .1f)],
                10, s_Tallow * .85f, s_Tallow * .9f, s_Tallow, Warm, Warm);
            for (int i = 0; i < 5; i++)
            {
                float drop = height * (.25f + .5f * Chance(i, seed));
                Vector3 top = Around(i * 72, radius * .98f, height), foot = Around(i * 72, radius, height - drop);
                m.Rod(top, foot, radius * .15f, s_Tallow * 1.04f, 5);
                m.Ball(foot, radius * .2f, s_Tallow * 1.04f, 6, 4);
            }

            m.Rod(V(0, height - .1f, 0), V(0, height + radius * .4f, 0), radius * .07f, Ink, 4);
            using (m.Glowing(1))
                m.Lathe([(0, height + radius * .25f), (radius * .34f, height + radius * .7f), (radius * .22f, height + radius * 1.2f),
                    (0, height + radius * 1.9f)], 8, Wax, Warm, Warm);
        }
    }

    /// <summary>It was left on a ferry, with the luggage.</summary>
    private static void Umbrella(MeshBuilder m)
    {
        Vector3[] cases = [s_Rust, DarkTeal, Oilskin, Crimson, Olive];
        for (int i = 0; i < 5; i++)
        {
            // Three cases below and two above: i % 3 gives the column and i / 3 the layer. Layers
            // are 1.3 apart and a case is 1.45 high, so they overlap slightly and no light shows
            // between them.
            using (m.At(i % 3 * 1.7f - 2.2f, i / 3 * 1.3f, i % 2 * .9f - .2f, i * 23))
            {
                m.Box(0, -.2f, 0, 2.1f, 1.45f, 1.1f, cases[i], .1f, closed: true);
                m.Box(0, -.2f, 0, .3f, 1.5f, 1.16f, Leather, 0, closed: true);
                m.Pipe(.08f, Leather, V(-.35f, 1.2f, 0), V(-.3f, 1.5f, 0), V(.3f, 1.5f, 0), V(.35f, 1.2f, 0));
            }
        }

        using (m.At(TurnZ(9) * Move(.4f, 0, -1)))
        {
            m.Rod(V(0, -1, 0), V(0, 7, 0), .13f, Wood, 7);
            TentRoof(m, 5, 3.7f, 6.7f, .15f, 8, s_China, White);
            // Eight steps, to match the eight sides of the roof; the seams lie on its corners. The
            // hem is about .02 above the cloth, so that the two do not flicker through each other.
            for (int i = 0; i < 8; i++)
            {
                // a striped hem, and the seams
                m.Quad(Around(i * 45 + 45, 3.4f, 5.13f), Around(i * 45, 3.4f, 5.13f), Around(i * 45, 3.05f, 5.26f), Around(i * 45 + 45, 3.05f, 5.26f), Oilskin);
                m.Rod(Around(i * 45, 3.7f, 5), Around(i * 45, 1.75f, 5.7f), .045f, Rope, 4, bevel: 0);
                m.Rod(Around(i * 45, 1.75f, 5.7f), Around(i * 45, .15f, 6.72f), .045f, Rope, 4, bevel: 0);
            }

            // mended
            m.Quad(Around(78, 2.55f, 5.46f), Around(58, 2.5f, 5.47f), Around(61, 2, 5.66f), Around(76, 2.05f, 5.64f), s_Rust);
            m.Rod(V(0, 6.6f, 0), V(0, 7.5f, 0), .08f, Brass, 5, .02f);
        }
    }

    private static void Foghorn(MeshBuilder m)
    {
        m.Lathe([(3, -FOOTING), (2.5f, .2f), (2.2f, .5f)], 9, DarkStone, Stone);
        m.Drum(0, .5f, 0, 1.4f, 2.6f, White, 12, .06f, Crimson);
        m.Drum(0, 1.5f, 0, 1.44f, .6f, Crimson, 12, 0);
        m.Rod(V(1, 3.6f, -.5f), V(-.8f, 4.1f, .5f), .45f, Brass, 12, .7f);
        // It starts at the point and with the radius at which the rod before it ended, so the two
        // join into one horn that flares to 1.9.
        m.Rod(V(-.8f, 4.1f, .5f), V(-2.9f, 4.7f, 1.7f), .7f, Brass, 12, 1.9f);
        // A dark disc, a little narrower than the mouth and just in front of it, stands for the
        // opening.
        m.Rod(V(-2.85f, 4.69f, 1.67f), V(-2.95f, 4.72f, 1.73f), 1.7f, Dark, 12);
        Lamp(m, .9f, 3.1f, .9f, .35f);
    }

    /// <summary>For the clauses at the end.</summary>
    private static void Magnifier(MeshBuilder m)
    {
        for (int i = 0; i < 7; i++)
            m.Box(Chance(i, 2) * .4f, i * .2f - .6f, Chance(i, 5) * .4f, 5.4f, .19f, 4.2f, i % 2 == 0 ? Paper : Bone, 0);
        // Lines of writing that rise .03 above the top sheet, which ends at .79.
        for (int i = 0; i < 9; i++)
            m.Box(.2f, .78f, i * .4f - 1.5f, 4.2f - Chance(i, 1) * 1.6f, .04f, .12f, Slate, 0);
        using (m.At(TurnX(-28) * Move(.6f, 3.4f, .2f)))
        {
            for (int i = 0; i < 16; i++)
                m.Rod(V(Cos(i * 22.5f), Sin(i * 22.5f), 0) * 2.1f, V(Cos(i * 22.5f + 22.5f), Sin(i * 22.5f + 22.5f), 0) * 2.1f, .26f, Brass, 7);
            m.Rod(V(0, 0, -.04f), V(0, 0, .04f), 1.95f, Hex(0xA8DCE8), 16);

            // what it enlarges, and the sky
            for (int i = 0; i < 4; i++)
                m.Box(i % 2 * .3f - .2f, .85f - i * .6f, .05f, 2.3f - i % 3 * .35f, .2f, .02f, Slate, 0);
            using (m.At(TurnZ(-38)))
            {
                m.Box(-1.1f, -1.05f, .07f, .34f, 2.1f, .02f, White, 0);
                m.Box(-.68f, -1.3f, .07f, .12f, 2.6f, .02f, White, 0);
            }

            m.Rod(V(0, -2.2f, 0), V(0, -4.4f, 0), .3f, Crimson, 9);
        }
    }

    private static void Anchor(MeshBuilder m)
    {
        m.Blob(V(0, -.9f, 0), V(3.6f, 1.3f, 2.6f), DarkStone, Stone, 12);
        using (m.At(TurnZ(-12)))
        {
            m.Rod(V(0, -.5f, 0), V(0, 6.2f, 0), .42f, Dark, 8);
            m.Rod(V(-1.9f, 5.2f, 0), V(1.9f, 5.2f, 0), .3f, Wood, 8);
            foreach (int side in BothSides)
            {
                m.Pipe(.42f, Dark, V(0, .3f, 0), V(side * 1.6f, .7f, 0), V(side * 2.7f, 2, 0));
                m.Horn(V(side * 2.3f, 1.5f, 0), V(1.5f, 1), V(side * 3.1f, 3.2f, 0), V(.1f, .1f), Steel);
                m.Ball(V(side * 2, 5.2f, 0), .42f, Brass, 8, 5);
            }

            // The ring's lowest point, 6.2, is where the shank ends. The chain starts inside the
            // ring and is drawn within the same tilt, so it stays attached if the angle changes.
            for (int i = 0; i < 8; i++)
                m.Rod(V(Cos(i * 45) * .7f, 6.9f + Sin(i * 45) * .7f, 0), V(Cos(i * 45 + 45) * .7f, 6.9f + Sin(i * 45 + 45) * .7f, 0), .2f, Brass, 6);
            Chain(m, V(.3f, 6.6f, .3f), V(8.3f, -3, 3.5f), .8f, Dark);
        }
    }
}
