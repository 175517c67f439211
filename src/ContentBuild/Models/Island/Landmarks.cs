/*
 * Makes a recipe for each landmark through Landmark, which hands the building method to
 * Backdrop.Build and sets the model to face backward. The building methods stack simple solids,
 * with heights counted from the origin. Several start with Foundation, or run their lowest parts
 * down to -FOOTING, so that they still meet the ground where it slopes away. They share no state
 * but the MeshBuilder. Many heights repeat the top of the part below, so a changed height has to
 * be carried upwards by hand.
 */
using Ironvale.Game;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>The large scenery by which the battle grounds are told apart. Each reaches below its origin, to stand on a bank or in water.</summary>
internal sealed class Landmarks : IModelSource
{
    /// <summary>
    /// Depth to which foundations, piers and bottom blocks reach below the origin. Ground that
    /// falls away further than this would show their undersides.
    /// </summary>
    private const float FOOTING = 2;

    public IEnumerable<ModelRecipe> Models =>
    [
        Landmark("Lighthouse", Lighthouse), Landmark("Wreck", Wreck), Landmark("Blocks", Blocks), Landmark("Derrick", Derrick),
        Landmark("House", House), Landmark("Lock", Lock), Landmark("Coral", Coral), Landmark("Arch", Arch), Landmark("Winch", Winch),
        Landmark("Stall", m => Stall(m, Orange)), Landmark("TealStall", m => Stall(m, Teal)),
        Landmark("Files", Files), Landmark("Inkwell", Inkwell),
    ];

    /// <summary>
    /// The name ends up in the model's name, which is all that tells the recipes apart; both stalls
    /// need their own, though they share a building method.
    /// </summary>
    private static ModelRecipe Landmark(string name, Action<MeshBuilder> build) =>
        new($"Landmark_{name}_Model01", m => Backdrop.Build(m, build)) { Facing = ModelFacing.Backward };

    /// <summary>A foundation of cut stone that widens downwards, with boulders where a slope would lay it bare.</summary>
    internal static void Foundation(MeshBuilder m, float width, float depth, float top = .12f, int boulders = 4)
    {
        // WET is tied to the game's water height, so the stain on the stone moves along when that
        // changes.
        const float BATTER = .4f, WET = HeightManager.WATER_HEIGHT + .35f;
        // The outline is that of the foot, wider by BATTER on each side: a width of 2.7 starts out
        // as 3.5.
        m.Prism(Outline.Rectangle(width + BATTER * 2, depth + BATTER * 2, .3f), -FOOTING, top, .08f, Stone * .8f, Stone, BATTER);
        // Larger by .02 on each side than the stone, so that the dark band starts outside it and
        // not in the same surface.
        Vector2[] wet = Outline.Rectangle(width + BATTER * 2 + .04f, depth + BATTER * 2 + .04f, .3f);
        m.Prism(wet, -FOOTING, WET, 0, DarkStone * .55f, DarkStone * .6f, BATTER * .2f);
        for (int i = 0; i < boulders; i++)
        {
            // Tall enough to stand on the ground wherever the slope is.
            Vector3 place = Around(i * 360f / boulders + 55, 1) * V(width * .5f + .5f, 0, depth * .5f + .5f);
            float size = .35f + .2f * Chance(i, 3);
            // The centre at -1.1 and the half height of 1 make it run from about -2.1 to -.1: past
            // the bottom of the foundation, but not above the origin.
            m.Blob(place - V(0, FOOTING * .55f, 0), V(size * 1.2f, FOOTING * .5f, size), DarkStone, Stone, i, .2f, 0);
        }
    }

    private static void Lighthouse(MeshBuilder m)
    {
        // Each part starts where the one under it ends: the tower at .3, the gallery at 3.8, the
        // lamp at 3.94 and the dome at 4.54.
        m.Drum(0, -FOOTING, 0, 1.3f, FOOTING + .3f, DarkStone, 10, .08f, Stone);
        // There is one colour for each band between two points, so five points take four colours.
        m.Lathe([(1, .3f), (.9f, 1.2f), (.8f, 2.1f), (.7f, 3), (.62f, 3.8f)], 10, White, Orange, White, Orange);
        m.Drum(0, 3.8f, 0, .9f, .14f, Dark, 10);
        using (m.Glowing(1))
            m.Drum(0, 3.94f, 0, .45f, .6f, Warm, 8, 0);
        m.Dome(V(0, 4.54f, 0), .6f, .45f, 10, Teal);
    }

    private static void Wreck(MeshBuilder m)
    {
        m.Rod(V(-2, .1f, 0), V(2, .15f, 0), .14f, Wood, 6);
        m.Rod(V(2, .1f, 0), V(2.6f, 1.5f, 0), .14f, Teal, 6);
        for (int i = 0; i < 6; i++)
        {
            // The ribs stand from x -1.6 to 1.65, and the hull narrows towards its ends: .98 to
            // each side at x -.3, .70 at -1.6.
            float x = i * .65f - 1.6f, width = 1.05f - MathF.Abs(x) * .22f;
            // Chance gets the side too, so the two ribs of a pair can end at different heights.
            foreach (int side in BothSides)
                m.Pipe(.08f, Plank, V(x, .05f, 0), V(x, .3f, side * width * .8f), V(x, .7f + .6f * Chance(i, side), side * width));
        }

        Flag(m, -.3f, 0, 0, 2.6f, Sailcloth, Orange);
    }

    /// <summary>The stock of a quarry: blocks from several beds of rock, some roped for the crane, marked or overgrown.</summary>
    private static void Blocks(MeshBuilder m)
    {
        const float COURSE = .62f;
        Vector3[] beds = [Stone, Mix(Copper, Cream, .45f), Mix(DarkStone, Cream, .3f), Mix(Oilskin, Stone, .65f)];
        for (int i = 0; i < 9; i++)
        {
            // The rows step down towards positive z, with 3, 2 and 1 courses. A stack gets one
            // more when Chance(i, 4) is above about .59, where the product reaches 1.
            int courses = 1 + (2 - i / 3) + (int)(Chance(i, 4) * 1.7f);
            for (int k = 0; k < courses; k++)
            {
                bool isTop = k == courses - 1;
                float foot = k == 0 ? -FOOTING : k * COURSE, gap = .04f + .16f * Chance(i, k + 7);
                // A lower block stops .02 short, which leaves a joint: the first ends at .60 and
                // the next starts at .62. The top one loses up to .26, so that the stacks end
                // unevenly.
                float head = (k + 1) * COURSE - (isTop ? .26f * Chance(i, 11) : .02f);
                // The index moves by 1 to the next course, by 3 to the next stack and by 10 to the
                // next row. None of these is a multiple of 4, so such neighbours differ in rock;
                // with five beds, neighbouring rows would match.
                Vector3 rock = beds[(i * 3 + i / 3 + k) % beds.Length] * (.78f + .2f * Chance(i, k + 1));
                using (m.At(i % 3 - 1 + gap * .4f, 0, i / 3 - 1 - gap * .3f, 9 * Chance(i, k) - 4.5f))
                {
                    m.Box(0, foot, 0, 1 - gap, head - foot, 1 - gap, rock, isTop ? .035f : 0, rock * 1.18f);
                    if (isTop)
                        FinishBlock(m, i, 1 - gap, head);
                }
            }
        }
    }

    /// <summary>Adds what tells a block in a quarry from a box: moss, a rope around it, the mason's mark, or the grooves of wedges.</summary>
    private static void FinishBlock(MeshBuilder m, int block, float size, float head)
    {
        const float ROPE = .09f, LIFT = .012f, DEPTH = .5f;
        // LIFT holds the flat shapes just off the stone; in the same plane the two would flicker.
        float half = size / 2, face = half + LIFT, top = head + LIFT;
        // Blocks 0 and 8 get moss, 1 and 3 a rope, 2, 4 and 6 the mark. Blocks 5 and 7 give 3,
        // which has no case, and get the grooves alone.
        switch ((block + block / 3 * 2) % 4)
        {
            case 0:
                Vector3 moss = Hex(0x7C8C50);
                m.Quad(V(-half, top, half), V(half * .5f, top, half), V(half * .1f, top, -half * .2f), V(-half, top, -half * .6f), moss);
                m.Quad(V(-half, head - .26f, face), V(half * .1f, head - .12f, face), V(half * .5f, top, face), V(-half, top, face), moss * .8f);
                return;
            case 1:
                // Two boxes cross inside the block, and only the .03 by which they stand out at
                // the top and the sides shows as rope.
                m.Box(0, head - DEPTH, 0, ROPE, DEPTH + .03f, size + .06f, Wood, 0);
                m.Box(0, head - DEPTH, 0, size + .06f, DEPTH + .03f, ROPE, Wood, 0);
                return;
            case 2:
                m.Quad(V(-.3f, top, .3f), V(-.18f, top, .3f), V(.3f, top, -.3f), V(.18f, top, -.3f), Orange);
                m.Quad(V(.18f, top, .3f), V(.3f, top, .3f), V(-.18f, top, -.3f), V(-.3f, top, -.3f), Orange);
                // Does not return like the other cases, so a marked block gets the grooves as
                // well.
                break;
        }

        for (int i = -1; i <= 1; i++)
        {
            float left = i * .24f - .035f, right = left + .07f, low = head - .34f, high = head - .05f;
            m.Quad(V(left, low, face), V(right, low, face), V(right, high, face), V(left, high, face), DarkStone * .55f);
        }
    }

    private static void Derrick(MeshBuilder m)
    {
        Foundation(m, 1.8f, 1.8f, .35f);
        foreach (int side in BothSides)
        {
            m.Rod(V(side * .7f, .3f, .7f), V(0, 3.8f, 0), .11f, Oilskin, 5);
            m.Rod(V(side * .7f, .3f, -.7f), V(0, 3.8f, 0), .11f, Oilskin, 5);
        }

        // The jib rises .3 for each unit of x, so it is at about 4.37 where the cable hangs, at x
        // 2.7. The cable ends at 2.9, the top of the load.
        m.Rod(V(-1.2f, 3.2f, 0), V(2.8f, 4.4f, 0), .14f, Orange, 6);
        m.Box(-1.2f, 2.7f, 0, .7f, .7f, .7f, Dark, closed: true);
        m.Rod(V(2.7f, 4.35f, 0), V(2.7f, 2.9f, 0), .04f, Dark, 4);
        m.Box(2.7f, 2.1f, 0, .9f, .8f, .9f, Stone, .07f, White, closed: true);
    }

    /// <summary>Sheaves of forms in towers, tied with red tape. Nobody has read them.</summary>
    private static void Files(MeshBuilder m)
    {
        const float SHEAF = .34f;
        Vector3[] covers = [Cream, Mix(Teal, Cream, .5f), Cream, Mix(Orange, Cream, .35f), Mix(Crimson, Cream, .3f)];
        for (int i = 0; i < 6; i++)
        {
            int sheaves = 3 + (int)(4 * Chance(i, 5));
            float x = i % 3 - 1, z = i / 3 * 1.4f - .7f;
            m.Box(x, -FOOTING, z, .9f, FOOTING, 1.2f, DarkStone, 0);
            for (int k = 0; k < sheaves; k++)
            {
                Vector3 cover = covers[(i * 2 + k) % covers.Length];
                using (m.At(x + .1f * (Chance(i, k) - .5f), k * SHEAF, z, 16 * Chance(i, k + 9) - 8))
                {
                    m.Box(0, 0, 0, .86f, SHEAF - .07f, 1.16f, Cream * .92f, 0);
                    m.Box(0, SHEAF - .07f, 0, .92f, .07f, 1.22f, cover * .9f, 0, cover);
                    // Only the top sheaf is tied. The tape is .03 higher than the cover and .015
                    // longer at each end, or the cover would hide it.
                    if (k == sheaves - 1)
                        m.Box(0, -.02f, 0, .12f, SHEAF + .05f, 1.25f, Crimson, 0);
                }
            }
        }
    }

    /// <summary>A pen in its glass, as tall as a crane.</summary>
    private static void Inkwell(MeshBuilder m)
    {
        Foundation(m, 1.8f, 1.8f, .25f);
        // The last point keeps a radius of .4 and does not go to the axis, which leaves the mouth
        // open for the pen.
        m.Lathe(
            [(.85f, .25f), (.9f, .9f), (.5f, 1.25f), (.5f, 1.45f), (.62f, 1.5f), (.62f, 1.62f), (.4f, 1.62f)], 10, Dark, DarkTeal, Teal, Teal, Brass, Brass);
        // At the mouth, 1.62 high, the pen is about .25 off the axis with a radius of .13, which
        // nearly fills the opening. A thicker pen or a flatter slope would cut into the rim.
        Vector3 foot = V(.1f, 1.2f, 0), grip = V(.5f, 2.3f, 0), end = V(1.35f, 4.5f, 0);
        m.Rod(foot, grip, .1f, Brass, 6, .17f);
        m.Rod(grip, end, .2f, Crimson, 8, .14f);
        m.Rod(Vector3.Lerp(grip, end, .08f), Vector3.Lerp(grip, end, .14f), .24f, Brass, 8);
        m.Ball(end, .17f, Brass, 7, 4);
    }

    private static void House(MeshBuilder m)
    {
        Foundation(m, 2.7f, 2.3f);
        m.Box(0, .1f, 0, 2.6f, 1.9f, 2.2f, Copper * .85f, 0);
        m.Box(0, .1f, 0, 2.68f, .22f, 2.28f, DarkStone, 0, Stone);
        m.Box(0, 1.02f, 0, 2.66f, .1f, 2.26f, Wood, 0);
        // The remainder picks the side in x and the whole division the side in z, which gives the
        // four corners. The posts stand .065 out from the walls.
        for (int i = 0; i < 4; i++)
            m.Box(i % 2 * 2.56f - 1.28f, .1f, i / 2 * 2.16f - 1.08f, .17f, 1.9f, .17f, Wood, 0);

        VaultRoof(m, 2.9f, 2.5f, 2, .9f, 7, Slate, LightSlate * .9f);
        CrookedChimney(m, V(.8f, 2.5f, 0), 1);
        // Three windows above at x -.8, 0 and .8, and two below at -.8 and 0; the lower place at
        // .8 belongs to the door.
        for (int i = 0; i < 5; i++)
            Window(m, i < 3 ? i * .8f - .8f : i * .8f - 3.2f, i < 3 ? 1.2f : .42f, 1.1f, .38f, .45f);
        m.Box(.8f, .12f, 1.1f, .5f, .86f, .07f, Wood, 0, closed: true);
        m.Box(.8f, .1f, 1.35f, .7f, .1f, .4f, Stone, 0);
    }

    /// <summary>A chamber along x between two pairs of gates, with a boat waiting in it.</summary>
    private static void Lock(MeshBuilder m)
    {
        const float WATER = .26f, WALL = .46f;
        Foundation(m, 6.8f, 3.2f, .04f, boulders: 6);
        // The water is as wide as the chamber: the walls are centred 1.5 out and .6 thick, so
        // their inner faces are at 1.2.
        m.Box(0, 0, 0, 6, WATER, 2.4f, DarkTeal, 0, Mix(DarkTeal, Teal, .6f));
        for (int i = 0; i < 7; i++)
            m.Box(i * .8f - 2.4f, WATER, Chance(i, 3) * 1.8f - .9f, .3f + .5f * Chance(i, 4), .01f, .05f, Mix(LightTeal, White, .4f), 0);
        foreach (int side in BothSides)
        {
            m.Box(0, 0, side * 1.5f, 6.8f, WALL, .6f, DarkStone, .08f, Stone);
            foreach (int end in BothSides)
            {
                // Each gate leaf runs from .02 to 1.18 out from the middle, which leaves a slit of
                // .04 between the two of a pair.
                m.Box(end * 3, 0, side * .6f, .3f, WALL + .25f, 1.16f, Wood, .04f, Plank);
                m.Rod(V(end * 3, WALL + .35f, 0), V(end * 3.3f, WALL + .35f, side * 2.1f), .09f, White, 4);
                m.Drum(end * 1.4f, WALL, side * 1.5f, .16f, .3f, Dark, 8, top: Orange);
            }
        }

        // The hull runs from about .04 to .68, so it sits in the water at .26, and the cabin
        // starts at .60, inside the hull.
        m.Pebble(V(0, WATER + .1f, 0), V(1.9f, .32f, .65f), Crimson, 3, top: Plank);
        m.Box(-.3f, WATER + .34f, 0, 1.6f, .45f, .8f, Cream, .06f, Orange);
    }

    private static void Coral(MeshBuilder m)
    {
        Vector3[] colours = [Hex(0xF2788F), Oilskin, Hex(0xB678D6)];
        m.Blob(Vector3.Zero, V(1.1f, .35f, 1), DarkTeal, Cream, 3);
        for (int i = 0; i < 9; i++)
        {
            // Nine steps of 80 degrees go round twice without repeating a direction, so the
            // branches end up 40 degrees apart.
            Vector3 tip = Around(i * 80, .4f + Chance(i, 2) * .7f, .6f + Chance(i, 5) * .7f);
            // The branch starts at height 0 and half as far out as its tip, inside the base, so it
            // leans outwards.
            m.Rod(tip * V(.5f, 0, .5f), tip, .13f, colours[i % 3], 5);
            m.Ball(tip, .2f, colours[i % 3], 6, 3);
        }
    }

    /// <summary>One span of a stone causeway along x.</summary>
    private static void Arch(MeshBuilder m)
    {
        m.Box(0, 1.1f, 0, 4, .4f, 3, Plinth, .05f, Bone, closed: true);
        m.Box(0, -FOOTING, 0, 1.2f, FOOTING + 1.1f, 3.4f, Slate, .1f);
        foreach (int side in BothSides)
        {
            m.Box(0, 1.5f, side * 1.4f, 4, .35f, .25f, LightSlate);
            Lamp(m, 0, 1.85f, side * 1.4f, .14f);
        }
    }

    private static void Winch(MeshBuilder m)
    {
        Foundation(m, 3, 2.6f, .2f);
        m.Box(0, .2f, 0, 2.7f, .1f, 2.3f, Dark, .04f, Steel);
        // The drum ends at .8 on both sides, exactly where the inner faces of the side plates are.
        m.Rod(V(0, 1.5f, -.8f), V(0, 1.5f, .8f), .75f, Rope, 12);
        foreach (int side in BothSides)
        {
            m.Box(0, .3f, side * .9f, 1.5f, 1.3f, .2f, Teal);
            using (m.At(0, 1.5f, side * 1.1f))
                HandWheel(m, 1.15f, .12f, 6, Orange, Steel, Brass);
        }

        // Starts .05 above the top of the drum, which is at 1.5 + .75 = 2.25.
        Chain(m, V(0, 2.3f, 0), V(3, -.2f, 0), .24f, Dark);
    }

    private static void Stall(MeshBuilder m, Vector3 colour)
    {
        Foundation(m, 2.1f, 1.5f, .08f, boulders: 0);
        m.Box(0, .05f, 0, 1.9f, .55f, 1.2f, Wood, .04f, Plank);
        VaultRoof(m, 2.2f, 1.3f, 1.5f, .4f, 7, colour, Cream);
        for (int i = 0; i < 4; i++)
        {
            // Posts run from the counter's top at .6 to the roof at 1.5. The whole division i / 2
            // gives 0 or 1, so they stand at z -.5 and .5.
            m.Rod(V(i % 2 * 1.8f - .9f, .6f, i / 2 - .5f), V(i % 2 * 1.8f - .9f, 1.5f, i / 2 - .5f), .05f, Wood, 4);
            m.Ball(V(i * .42f - .63f, .7f, .35f), .17f, i % 2 == 0 ? Oilskin : Crimson, 6, 3);
            using (m.Glowing(1))
                m.Ball(V(i * .7f - 1.05f, 1.35f, .8f), .14f, i % 2 == 0 ? Warm : Wax, 6, 4);
        }
    }
}
