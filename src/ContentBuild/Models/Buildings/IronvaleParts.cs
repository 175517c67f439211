/*
 * Supplies the parts from which the buildings are put together: decks, platforms, roofs, windows,
 * props, cloth, chains and wheels. Each method adds shapes to the given MeshBuilder in the
 * coordinates of the scope that is open at the time. StoneDeck, PlankDeck and Platform also return
 * a scope raised to their top, which the caller holds in a using block while building on it. Cloth
 * and chains note the corner count before they draw and set the sway from that index afterwards,
 * so the order of these steps decides what moves.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Shared parts of Ironvale's buildings: decks, canvas roofs, crates, washing, chains.</summary>
internal static class IronvaleParts
{
    /// <summary>
    /// Both decks end at this height and return a scope raised by it, so a building can stand on
    /// either without a change.
    /// </summary>
    private const float DECK_HEIGHT = .13f;

    /// <summary>Hardly to be seen; what sways is left out of the outline of a selected building, which would break into crumbs there.</summary>
    private const float HANGING_SWAY = .1f;

    // ------------------------------------------------------------------ decks

    /// <summary>Single stone tiles with open joints. Build on top of it inside the scope.</summary>
    public static MeshBuilder.Scope StoneDeck(MeshBuilder m, int cells)
    {
        // For 5 cells the deck is 4.92 wide and a tile takes 4.89 / 5 = .978. Each is drawn .06
        // smaller than that, which leaves the open joints, and the slab below, .03 lower, shows
        // through them.
        float size = cells - .08f, tile = (size - .03f) / cells;
        m.Prism(Outline.Rectangle(size, size, .15f), 0, DECK_HEIGHT - .03f, 0, Stone * .92f, Stone * .88f);
        for (int i = 0; i < cells * cells; i++)
        {
            int column = i % cells, row = i / cells;
            // True in the first and last column and row: with 5 cells, columns 0 and 4. Math.Max
            // keeps the divisor at 1 for a single cell, where cells − 1 would be a division by
            // zero. Corner tiles are bevelled to follow the slab's outline.
            bool corner = column % Math.Max(cells - 1, 1) == 0 && row % Math.Max(cells - 1, 1) == 0;
            using (m.At((column + .5f) * tile - size / 2 + .015f, 0, (row + .5f) * tile - size / 2 + .015f))
                m.Prism(Outline.Rectangle(tile - .06f, tile - .06f, corner ? .14f : 0), DECK_HEIGHT - .03f, DECK_HEIGHT, .025f,
                    Mix(Stone, Stone * 1.09f, Chance(column * 7 + cells, row * 13)));
        }

        return m.At(0, DECK_HEIGHT, 0);
    }

    /// <summary>Harbour planks, which their colours tell apart: gaps between them would break into dots.</summary>
    public static MeshBuilder.Scope PlankDeck(MeshBuilder m, int cells)
    {
        float size = cells - .08f;
        // Fewer and wider planks at low detail, with the same total width: 5 cells give 10 planks
        // of .49 or 15 of .33.
        int planks = cells * (m.Detail < 1 ? 2 : 3);
        for (int i = 0; i < planks; i++)
        {
            float width = size / planks, length = size + (Chance(i, 5) - .5f) * .07f;
            m.Box((i + .5f) * width - size / 2, 0, 0, width, DECK_HEIGHT, length,
                Mix(Plank * .92f, Sand, i % 2 * .16f + Chance(i, cells) * .3f), 0);
        }

        // A beam over each end, .03 higher than the planks, hides their uneven lengths.
        foreach (int side in BothSides)
            m.Box(0, 0, side * (size / 2 - .1f), size + .04f, DECK_HEIGHT + .03f, .2f, Wood, 0, Plank * .82f);

        return m.At(0, DECK_HEIGHT, 0);
    }

    /// <summary>A pole that shows the upgrade stage: a lantern, then a sign, then a pennant on top.</summary>
    public static void LookPole(MeshBuilder m, int look, float x, float z)
    {
        if (look < 2)
            return;

        // Stage 4 and above share the tallest pole. The heights leave room for what hangs there:
        // the sign at stage 3 covers .80 to 1.04 on a pole of 1.15.
        float height = look switch { 2 => .80f, 3 => 1.15f, _ => 1.75f };
        m.Drum(x, 0, z, .09f, .10f, DarkStone, 6, .02f);
        m.Rod(V(x, 0, z), V(x, height, z), .032f, Wood, 5);
        m.Rod(V(x, .68f, z), V(x - .20f, .74f, z), .020f, Wood, 4);
        Lamp(m, x - .20f, .52f, z, .07f);
        if (look >= 3)
            m.Box(x, .80f, z + .03f, .30f, .24f, .03f, Teal, .01f, Brass, closed: true);
        // Flies towards the middle of the building, whichever side the pole is on, so the cloth
        // stays over its own plot.
        if (look >= 4)
            Pennant(m, V(x, height - .05f, z), x > 0 ? -.52f : .52f, Orange);
    }

    /// <summary>
    /// Every upgrade stage lifts a machine higher, each on a lighter iron ring, and the last one has a crown. Build on top of it inside the scope.
    /// </summary>
    /// <param name="paint">Tells the highest ring from those of other machines.</param>
    /// <param name="rise">By how much it is higher than usual.</param>
    /// <param name="corners">Of its outline; many make it round.</param>
    public static MeshBuilder.Scope Platform(MeshBuilder m, int look, float radius, Vector3? paint = null, float rise = 1, int corners = 12)
    {
        // With no paint the products are null as well, and the teal shades take over. There are
        // three entries for three rings, so look may be 4 at most.
        Vector3[] sides = [paint * .62f ?? DarkTeal, paint * .82f ?? Teal, paint ?? LightTeal * .9f], tops = [Sailcloth, Sailcloth, Cream];
        for (int i = 0; i < look - 1; i++)
        {
            // Ring i fills the gap between two stage heights. Look 4 gives 0 to .24, .24 to .62
            // and .62 to 1.10, each .05 narrower than the one below; look 1 gives no ring and a
            // height of 0.
            float foot = PlatformHeight(i + 1) * rise, top = PlatformHeight(i + 2) * rise;
            float reach = radius - i * .05f;
            Vector2[] outline = corners == 4 ? Outline.Rectangle(2 * reach, 2 * reach, .14f) : m.Polygon(corners, reach);
            m.Prism(outline, foot, top, .05f, sides[i], tops[i], .04f);
        }

        if (look >= 4 && corners == 4)
            Rivets(m, PlatformHeight(look) * rise, radius - .12f);
        else if (look >= 4)
            Crown(m, PlatformHeight(look) * rise, radius - .12f);
        // Must use the same height and rise as the top ring, or the machine would float above it
        // or sink in.
        return m.At(0, PlatformHeight(look) * rise, 0);
    }

    private static void Crown(MeshBuilder m, float top, float radius)
    {
        // Platform passes its radius less .12, so the band lies at radius − .05, which is .05
        // outside the third ring at radius − .10.
        m.Drum(0, top - .16f, 0, radius + .07f, .13f, Brass, 12, .03f);
        for (int i = 0; i < 6; i++)
            m.Ball(Around(i * 60 + 15, radius + .05f, top + .03f), .1f, Brass, 7, 5);
    }

    /// <summary>What a crown is on round platforms: brass at the four corners.</summary>
    private static void Rivets(MeshBuilder m, float top, float reach)
    {
        foreach ((int x, int z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            m.Box(x * reach, top - .2f, z * reach, .3f, .34f, .3f, Brass, .05f);
    }

    public static float PlatformHeight(int look) => look switch { 1 => 0, 2 => .24f, 3 => .62f, _ => 1.10f };

    /// <summary>An oil drum with an orange band and a dark dome, which grows with every upgrade stage.</summary>
    public static void Tank(MeshBuilder m, float x, float z, float radius, int look)
    {
        float height = .20f + look * .62f;
        m.Drum(x, 0, z, radius, height, Teal, 12, .06f, LightTeal, .02f);
        // One per cent wider than the tank, so the band stands out instead of sharing its surface.
        m.Drum(x, height * .42f, z, radius * 1.01f, .20f, Orange, 12, 0);
        // Begins .02 below the rim, which closes the seam between wall and dome.
        m.Dome(V(x, height - .02f, z), radius * .98f, radius * .55f, 12, DarkTeal, DarkTeal * 1.2f);
    }

    // ------------------------------------------------------------------ on walls

    /// <summary>A lit window in a frame, on a wall that faces +z.</summary>
    public static void Window(MeshBuilder m, float x, float y, float z, float width, float height)
    {
        // x is the middle and y the lower edge of the pane; the frame adds .045 at each side and
        // .04 above and below. To face another way, the caller turns the scope first.
        m.Box(x, y - .04f, z, width + .09f, height + .08f, .05f, Wood, .01f);
        m.Pane(x, y, z + .012f, width, height, .05f, Warm, .62f);
    }

    public static void Lamp(MeshBuilder m, float x, float y, float z, float size = .07f)
    {
        m.Drum(x, y, z, size * 1.2f, size * .8f, Dark, 6, .01f);
        // The glow is limited to the ball, so the holder beneath it stays dark.
        using (m.Glowing(1))
            m.Ball(V(x, y + size * 1.2f, z), size, Warm, 6, 4);
    }

    public static void CrookedChimney(MeshBuilder m, Vector3 foot, float height)
    {
        // The pipe bends at 55 per cent of its height: the knee leans one way by .05 and the top
        // the other way by as much.
        Vector3 knee = foot + V(.05f, height * .55f, .02f), top = foot + V(-.05f, height, -.02f);
        m.Rod(foot, knee, .085f, Copper, 8);
        m.Rod(knee, top, .080f, Copper * 1.05f, 8);
        m.Rod(top - V(0, .03f, 0), top + V(0, .07f, 0), .115f, Dark, 8);
        // The cap ends .07 above the pipe, so the smoke starts .03 clear of it.
        SmokeSpot(m, top + V(0, .10f, 0));
    }

    public static void Ladder(MeshBuilder m, Vector3 foot, Vector3 top)
    {
        // The rails lie .14 to each side, level and at right angles to the climb. Without the tiny
        // x offset an upright ladder would be parallel to UnitY, and normalising the zero cross
        // product would give NaN.
        Vector3 side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, top - foot + V(.001f, 0, 0))) * .14f;
        m.Rod(foot - side, top - side, .028f, Wood, 4);
        m.Rod(foot + side, top + side, .028f, Wood, 4);
        int rungs = (int)(Vector3.Distance(foot, top) / .26f);
        // Skips both ends, so a ladder of 1.4 has 5 steps and 4 rungs, .28 apart. Below two steps
        // there are no rungs, and the division is not reached.
        for (int i = 1; i < rungs; i++)
        {
            Vector3 rung = Vector3.Lerp(foot, top, (float)i / rungs);
            m.Rod(rung - side, rung + side, .022f, Plank, 4);
        }
    }

    /// <summary>A small round annex.</summary>
    public static void RoundHut(MeshBuilder m, float x, float z, float radius, float height, Vector3 roof, Vector3 band)
    {
        using (m.At(x, 0, z))
        {
            m.Drum(0, 0, 0, radius, height, Cream, 10, .04f, Sand, .03f);
            m.Drum(0, height * .28f, 0, radius * 1.005f, height * .10f, band, 10, 0);
            // Eaves and tip scale with the radius. IronvaleHeadquarters.Tower relies on the tip at
            // height + radius × .78 to place its flag.
            TentRoof(m, height + .04f, radius * 1.26f, height + radius * .78f, .08f, 10, roof, roof * .92f);
            using (m.At(0, 0, 0, -30))
                Window(m, 0, height * .48f, radius * .93f, radius * .40f, height * .24f);
        }
    }

    /// <summary>A sheet of canvas on two poles.</summary>
    public static void Awning(MeshBuilder m, float x, float z, float width, float depth, float height, Vector3 colour)
    {
        // z is the back edge, which is .28 higher, and the canvas falls towards +z. Only the front
        // edge gets poles, so the back needs a wall to hang on.
        float left = x - width / 2, right = x + width / 2, front = z + depth;
        m.Sheet(V(left, height, front), V(right, height, front), V(right, height + .28f, z), V(left, height + .28f, z), colour);
        m.Rod(V(left + .04f, 0, front - .04f), V(left + .04f, height, front - .04f), .03f, Wood, 5);
        m.Rod(V(right - .04f, 0, front - .04f), V(right - .04f, height, front - .04f), .03f, Wood, 5);
    }

    // ------------------------------------------------------------------ props

    public static void Cask(MeshBuilder m, float x, float y, float z, Vector3 colour, float size = 1)
    {
        using (m.At(x, y, z, 0, size))
        {
            // Seven points make six strips, one for each colour. The last two put the lid .01
            // below the rim and close it at radius 0.
            m.Lathe([(.13f, 0), (.175f, .15f), (.18f, .25f), (.17f, .36f), (.14f, .48f), (.12f, .47f), (0, .47f)], 9,
                colour * .85f, Dark, colour, colour, colour * 1.1f, colour * .7f);
        }
    }

    public static void Crate(MeshBuilder m, float x, float y, float z, float size, float yaw, Vector3 colour)
    {
        // Both versions share foot, width and a board height of .8 × size, so a crate stacked on
        // another fits at any detail.
        if (m.Detail > 1)
        {
            Slatted(m, V(x, y, z), size, yaw, colour);
            return;
        }

        using (m.At(x, y, z, yaw))
        {
            m.Box(0, 0, 0, size, size * .8f, size, colour, .03f);
            m.Box(0, size * .30f, 0, size * 1.04f, size * .12f, size * 1.04f, colour * .72f, 0);
        }
    }

    /// <summary>Boards with gaps between corner posts.</summary>
    public static void Slatted(MeshBuilder m, Vector3 foot, float size, float yaw, Vector3 colour)
    {
        // Built as a crate of size 1, then turned, scaled and moved, in that order. All numbers
        // inside are therefore fractions of the size.
        using (m.At(TurnY(yaw) * Size(size) * Move(foot)))
        {
            // A dark core just behind the boards. They are .17 high at steps of .2, and through
            // the .03 gaps one sees this instead of the far side.
            m.Box(0, .02f, 0, .9f, .74f, .9f, colour * .35f, 0);
            for (int i = 0; i < 4; i++)
                m.Box(0, .03f + i * .2f, 0, .96f, .17f, .96f, colour * (.92f + .08f * (i % 2)), .015f);
            foreach (int x in BothSides)
            {
                foreach (int z in BothSides)
                    m.Box(x * .45f, 0, z * .45f, .13f, .86f, .13f, colour * 1.1f, .02f);
            }

            // The square is centred on the origin before it is turned, so it becomes a diamond on
            // the spot. At z = .485 it stands out by about .01 from the boards, which end at .48.
            using (m.At(TurnZ(45) * Move(0, .4f, .485f)))
                m.Box(0, -.11f, 0, .22f, .22f, .015f, Cream, 0);
        }
    }

    public static void PickleJar(MeshBuilder m, float x, float z, float size)
    {
        using (m.At(x, 0, z, 0, size))
        {
            m.Lathe([(.05f, 0), (.066f, .02f), (.066f, .10f), (.045f, .13f)], 8, Hex(0x8DB84A));
            // The lid is wider than the neck, .055 against .045, and starts just below its rim, so
            // it covers the open top.
            m.Drum(0, .128f, 0, .055f, .035f, Orange, 8, .01f);
        }
    }

    public static void Gull(MeshBuilder m)
    {
        m.Pebble(V(0, .12f, -.02f), V(.10f, .10f, .16f), White * .95f, 2.1f, 9, 5, White);
        m.Ball(V(0, .25f, .09f), .075f, White, 8, 5);
        // Tapers from .026 to .006 towards +z, the way the bird looks.
        m.Rod(V(0, .24f, .14f), V(0, .225f, .25f), .026f, Orange, 5, .006f);
        foreach (int side in BothSides)
        {
            m.Ball(V(side * .045f, .275f, .145f), .014f, Ink, 5, 3);
            m.Pebble(V(side * .085f, .14f, -.05f), V(.03f, .06f, .13f), Grey, 2, 7, 4);
        }
    }

    // ------------------------------------------------------------------ cloth

    public static void Flag(MeshBuilder m, float x, float y, float z, float height, Vector3 colour, Vector3 other)
    {
        m.Rod(V(x, y, z), V(x, y + height, z), .028f, Wood, 6);
        m.Ball(V(x, y + height, z), .05f, Brass, 6, 4);
        using (m.At(x, y + height - .07f, z))
        {
            // Taken after pole and knob, so only the cloth flutters.
            int from = m.Corners.Count;
            for (int i = 0; i < 4; i++)
            {
                // Each strip ends where the next begins: Sin(i * 70 + 70) is the next strip's z0,
                // and the lower edge rises by .02 per strip in the same way. Changing only one
                // side of these pairs tears the flag.
                float x0 = .03f + i * .17f, x1 = x0 + .17f, z0 = Sin(i * 70) * .06f, z1 = Sin(i * 70 + 70) * .06f;
                m.Sheet(V(x0, i * .02f - .42f, z0), V(x1, i * .02f - .40f, z1), V(x1, 0, z1), V(x0, 0, z0), i == 1 ? other : colour);
            }

            Flutter(m, from);
        }
    }

    /// <summary>The sign of a headquarters.</summary>
    /// <inheritdoc cref="Standard"/>
    public static void WheelStandard(MeshBuilder m, float corner, float height) =>
        Standard(m, corner, height, Teal, Orange, () => HandWheel(m, .42f, .075f, 4, Cream, Cream, Cream));

    /// <summary>A triangle of cloth that flies to the right of its pole, or with a negative length to the left.</summary>
    public static void Pennant(MeshBuilder m, Vector3 top, float length, Vector3 colour)
    {
        int from = m.Corners.Count;
        Vector3 tip = top + V(length, -.13f, .05f);
        // Repeating the tip makes a triangle of the four-cornered sheet. The first corner lies at
        // the pole, which Flutter needs.
        m.Sheet(top - V(0, .26f, 0), tip, tip, top, colour);
        Flutter(m, from);
    }

    /// <summary>The sway increases with the distance from the pole. It is never zero, by which the game knows cloth.</summary>
    private static void Flutter(MeshBuilder m, int from)
    {
        const float LEAST = .03f;
        // Takes the first corner of the cloth as the pole, so callers must draw at least one sheet
        // first and begin it at the pole's edge. Only the level distance counts: a corner .68 away
        // gets a sway of 1.02, one at the pole .03.
        Vector3 pole = m.Corners[from].Position;
        m.SwayFrom(from, p => MathF.Max(V(p.X - pole.X, p.Z - pole.Z).Length() * 1.5f, LEAST));
    }

    /// <summary>Little triangles of cloth along a rope.</summary>
    public static void Bunting(MeshBuilder m, Vector3 from, Vector3 to, int flags)
    {
        // Counted before the rope is drawn, so rope and flags sway as one and don't come apart.
        int first = m.Corners.Count;
        m.Rod(from, to, .012f, Rope, 4);
        for (int i = 0; i < flags; i++)
        {
            // Each flag fills the middle 60 per cent of its share of the rope, from .2 to .8,
            // which leaves gaps between neighbours.
            Vector3 a = Vector3.Lerp(from, to, (i + .2f) / flags), b = Vector3.Lerp(from, to, (i + .8f) / flags), tip = (a + b) / 2 - V(0, .24f, 0);
            m.Sheet(a, b, tip, tip, i % 2 == 0 ? Orange : LightTeal);
        }

        m.SwayFrom(first, static _ => HANGING_SWAY);
    }

    public static void Washing(MeshBuilder m, Vector3 from, Vector3 to)
    {
        m.Rod(V(from.X, 0, from.Z), from, .03f, Wood, 5);
        m.Rod(V(to.X, 0, to.Z), to, .03f, Wood, 5);
        m.Rod(from, to, .010f, Rope, 4);
        Vector3[] colours = [White, Orange, LightTeal, Cream];
        // Counted after poles and rope, which therefore stay still.
        int first = m.Corners.Count;
        for (int i = 0; i < colours.Length; i++)
        {
            // The four pieces cover .12 to .27, .33 to .48, .54 to .69 and .75 to .90 of the line,
            // so they clear both poles and each other.
            Vector3 a = Vector3.Lerp(from, to, .12f + i * .21f), b = Vector3.Lerp(from, to, .27f + i * .21f), drop = V(0, -.26f - .08f * Chance(i, 3), .03f);
            m.Sheet(a + drop, b + drop, b, a, colours[i]);
        }

        // Reads the height of the line back from the stored corners, the positions the sway is
        // worked out from. The loop has always added some by now, so Max has something to look at.
        // Sway is zero at the line and grows downwards.
        float line = m.Corners.Skip(first).Max(c => c.Position.Y);
        m.SwayFrom(first, p => (line - p.Y) * 1.2f);
    }

    /// <summary>A diamond in two colours with a tail, facing +z.</summary>
    public static void Kite(MeshBuilder m, float size, Vector3 colour, Vector3 other)
    {
        // size is half the height. The middle comes forward by .05 and the side corners go back by
        // as much, which folds the kite along its spine.
        Vector3 top = V(0, size, 0), foot = V(0, -size, 0), middle = V(0, .18f * size, .05f);
        Vector3 left = V(-size * .72f, .18f * size, -.05f), right = V(size * .72f, .18f * size, -.05f);
        m.Sheet(left, middle, top, top, colour);
        m.Sheet(middle, right, top, top, other);
        m.Sheet(foot, middle, left, left, other);
        m.Sheet(foot, right, middle, middle, colour);
        for (int i = 0; i < 3; i++)
            m.Box(.05f * Sin(i * 120), -size * (1.22f + i * .22f), -.02f * i, .11f, .05f, .02f, i % 2 == 0 ? other : colour, 0, closed: true);
    }

    // ------------------------------------------------------------------ roofs

    /// <summary>A round roof of canvas panels in two colours, with a rope at the eaves.</summary>
    public static void TentRoof(MeshBuilder m, float y, float radius, float top, float topRadius, int panels, Vector3 colour, Vector3 other)
    {
        // Bends the roof inwards like hanging canvas. At 40 per cent of the height a straight
        // slope would keep 60 per cent of the overhang, this keeps 45: the main roof of the
        // headquarters has a radius of 1.67 there instead of 1.90.
        float sag = topRadius + (radius - topRadius) * .45f, middle = float.Lerp(y, top, .40f);
        for (int i = 0; i < panels; i++)
        {
            // An even number of panels keeps the colours alternating all the way round; with an
            // odd one, the last and the first would match.
            float a = i * 360f / panels, b = (i + 1) * 360f / panels;
            Vector3 panel = i % 2 == 0 ? colour : other;
            m.Quad(Around(b, radius, y), Around(a, radius, y), Around(a, sag, middle), Around(b, sag, middle), panel * .97f);
            m.Quad(Around(b, sag, middle), Around(a, sag, middle), Around(a, topRadius, top), Around(b, topRadius, top), panel * 1.05f);
            // A hem that hangs .13 below the eaves and draws in a little, so callers should let
            // walls reach up behind it.
            m.Quad(Around(b, radius * .985f, y - .13f), Around(a, radius * .985f, y - .13f), Around(a, radius, y), Around(b, radius, y), Sailcloth);
            // Battens are as thick as the radius allows, so small roofs, such as those of towers,
            // go without.
            if (i % 2 == 0 && radius > 1.1f)
            {
                // a batten over every second seam
                m.Rod(Around(a, radius, y), Around(a, sag, middle), radius * .018f, Sailcloth, 4);
                m.Rod(Around(a, sag, middle), Around(a, topRadius, top), radius * .018f, Sailcloth, 4);
            }
        }

        // Panels leave a hole of topRadius in the middle; this cap covers it, slightly wider and
        // ending at radius 0.
        m.Lathe([(topRadius * 1.04f, top - .03f), (topRadius * 1.04f, top + .05f), (0, top + .06f)], panels, Rope, Wood);
    }

    /// <summary>A barrel vault along x, in canvas stripes; its ends are closed with planks.</summary>
    public static void VaultRoof(MeshBuilder m, float width, float depth, float y, float height, int stripes, Vector3 colour, Vector3 other)
    {
        const int ribs = 8;
        // Maps ribs 0 to 8 onto half a turn: rib 0 is the edge at −z, rib 4 the ridge at y +
        // height, rib 8 the edge at +z. A size below 1 draws the arch inside the outer one.
        Vector3 On(float x, int rib, float size = 1) => V(x, y + Sin(rib * 180f / ribs) * height * size, -Cos(rib * 180f / ribs) * depth / 2 * size);

        // The stripes lie flush: from afar, the thin sides of raised ones would break into dark dots.
        for (int i = 0; i < ribs; i++)
        {
            for (int s = 0; s < stripes; s++)
            {
                float x0 = s * width / stripes - width / 2, x1 = x0 + width / stripes;
                m.Quad(On(x0, i), On(x0, i + 1), On(x1, i + 1), On(x1, i), s % 2 == 0 ? colour : other);
            }

            // The strip between the arch and its .93 copy gives the open edge of the thin canvas a
            // visible thickness.
            m.Quad(On(-width / 2, i, .93f), On(-width / 2, i + 1, .93f), On(-width / 2, i + 1), On(-width / 2, i), colour * .85f);
            m.Quad(On(width / 2, i), On(width / 2, i + 1), On(width / 2, i + 1, .93f), On(width / 2, i, .93f), colour * .85f);
        }

        foreach (int side in BothSides)
        {
            for (int i = 0; i < ribs; i++)
            {
                // The end wall is a fan of triangles set in from the edge. Its size of .95 lies
                // between the .93 and 1 of the rim, so its border stays hidden behind it.
                Vector3 a = On(side * width * .485f, i, .95f), b = On(side * width * .485f, i + 1, .95f), centre = V(side * width * .485f, y, 0);
                // Seen from outside, the two ends run round in opposite directions, so a and b
                // swap to make both face outwards.
                m.Triangle(centre, side > 0 ? a : b, side > 0 ? b : a, Plank * .95f);
            }
        }
    }

    // ------------------------------------------------------------------ iron

    /// <summary>Iron links between two points, every second one turned.</summary>
    public static void Chain(MeshBuilder m, Vector3 from, Vector3 to, float size, Vector3 colour)
    {
        // Rounds down, but never below one link: 1.57 at a size of .25 gives 1.57 / .3625 = 4
        // links. They are then spread evenly over the distance.
        int first = m.Corners.Count, links = Math.Max(1, (int)(Vector3.Distance(from, to) / (size * 1.45f)));
        for (int i = 0; i < links; i++)
        {
            // Each link is built upright, turned by 0 or 90 degrees about its own length and only
            // then aimed at the far end. The other way round, it would swing off the line.
            using (m.At(TurnY(i % 2 * 90) * Aim(Vector3.Lerp(from, to, (float)i / links), to)))
            {
                Vector3 left = V(-size * .42f, size * .2f, 0), right = V(size * .42f, size * .2f, 0), up = V(0, size * 1.3f, 0);
                m.Rod(left, left + up, size * .16f, colour, 5);
                m.Rod(right, right + up, size * .16f, colour, 5);
                m.Rod(left, right, size * .16f, colour * .9f, 5);
                m.Rod(left + up, right + up, size * .16f, colour * 1.1f, 5);
            }
        }

        m.SwayFrom(first, static _ => HANGING_SWAY);
    }

    /// <summary>A wheel with spokes and knobs, facing +z round the origin: winches, valves, rudders.</summary>
    public static void HandWheel(MeshBuilder m, float radius, float thick, int spokes, Vector3 rim, Vector3 spoke, Vector3 knob)
    {
        // Two rim pieces per spoke, so spokes meet the rim at every even corner: 5 spokes make a
        // rim of 10 sides.
        int sides = spokes * 2;
        for (int i = 0; i < sides; i++)
        {
            Vector3 a = V(Cos(i * 360f / sides), Sin(i * 360f / sides), 0), b = V(Cos((i + 1) * 360f / sides), Sin((i + 1) * 360f / sides), 0);
            m.Rod(a * radius, b * radius, thick, rim, 5);
            if (i % 2 == 0)
            {
                m.Rod(a * radius * .12f, a * radius * 1.20f, thick * .62f, spoke, 4);
                // The knobs sit beyond the rim, so the wheel needs more room than its radius: 1.30
                // with a thickness of .165 reaches about 1.80.
                m.Ball(a * radius * 1.24f, thick * 1.15f, knob, 6, 3);
            }
        }

        m.Rod(V(0, 0, -thick * 2), V(0, 0, thick * 2), radius * .17f, knob, 10);
    }

    /// <summary>A wheel that lies flat, seen from above.</summary>
    public static void ValveWheel(MeshBuilder m, Vector3 place, float radius, Vector3 rim)
    {
        // Tips the wheel's +z face upwards before it is moved; the hub then stands upright at
        // place.
        using (m.At(TurnX(-90) * Move(place)))
            HandWheel(m, radius, radius * .11f, 4, rim, Wood, Orange);
    }
}
