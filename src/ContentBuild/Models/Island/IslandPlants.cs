/*
 * Turns the Flora of six islands into a set of recipes each, from trees and grass to boats and
 * beach finds. Kinds ties each name to a callback that fills a MeshBuilder; some callbacks are
 * methods of this class, some belong to SandBuilds, BeachFinds and Flotsam, and some come from the
 * Flora itself. Plants that sway note m.Corners.Count after their still parts and pass it to
 * SwayFrom, so the order in which parts are added matters. The using blocks around m.At and
 * m.Glowing limit a placement or a glow to the calls inside them.
 */
using Ironvale.ContentBuild.Models.Buildings;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>Trees, bushes, tufts and rocks of the islands, which the game scatters.</summary>
internal sealed class IslandPlants : IModelSource
{
    public IEnumerable<ModelRecipe> Models => 
    [
        .. Kinds("Isle_Ironvale", Flora.Ironvale), .. Kinds("Isle_Skarn", Flora.Skarn), .. Kinds("Isle_Autumn", Flora.Autumn),
        .. Kinds("Isle_Blossom", Flora.Blossom), .. Kinds("Isle_Cinder", Flora.Cinder), .. Kinds("Isle_Chalk", Flora.Chalk),
    ];

    /// <summary>
    /// A name is the island plus a suffix, so a repeated suffix would give two recipes one name.
    /// BeachFinds.Seal and the others passed without the flora take nothing from the island but its
    /// name.
    /// </summary>
    private static IEnumerable<ModelRecipe> Kinds(string island, Flora flora) =>
    [
        new(island + "_Tree", m => Tree(m, 1.05f, 3, flora, flora.LeafDark, flora.LeafLight, 1)),
        new(island + "_TallTree", m => Tree(m, 1.35f, 23, flora, flora.OtherLeafDark, flora.OtherLeafLight, .85f)),
        new(island + "_Palm", m => Palm(m, flora)),
        new(island + "_Bush", m => Bush(m, flora)),
        new(island + "_Tuft", m => Tuft(m, 2, flora)),
        new(island + "_Flower", m => Tuft(m, 3, flora)),
        new(island + "_Stone", m => Boulder(m, V(0, .1f, 0), V(.7f, .46f, .52f), flora, 11)),
        new(island + "_Rock", m => Rock(m, flora)),
        new(island + "_Supplies", m => Supplies(m, flora)),
        new(island + "_Lamp", m => Lamp(m, flora)),
        new(island + "_Boat", m => Boat(m, flora)),
        new(island + "_Driftwood", m => Driftwood(m, flora)),
        new(island + "_Dinghy", m => Dinghy(m, flora)),
        new(island + "_Marram", m => Marram(m, flora)),
        new(island + "_Curio", flora.Curio),
        new(island + "_Castle", m => SandBuilds.Castle(m, flora)),
        new(island + "_SandTower", m => SandBuilds.Tower(m, flora)),
        new(island + "_SandTurtle", SandBuilds.Turtle),
        new(island + "_Picnic", m => BeachFinds.Picnic(m, flora)),
        new(island + "_DeckChair", m => BeachFinds.DeckChair(m, flora)),
        new(island + "_Surfboards", m => BeachFinds.Surfboards(m, flora)),
        new(island + "_Seal", BeachFinds.Seal),
        new(island + "_Turtle", BeachFinds.Turtle),
        new(island + "_Crab", BeachFinds.Crab),
        new(island + "_Flotsam", flora.Flotsam),
        new(island + "_Jetsam", flora.Jetsam),
        new(island + "_Bottle", Flotsam.Bottle),
    ];

    /// <summary>A round crown of leafy masses on a trunk.</summary>
    private static void Tree(MeshBuilder m, float trunk, int seed, Flora flora, Vector3 dark, Vector3 light, float size)
    {
        const int AROUND = 4;
        // The heart of the crown, a little above the given trunk height: 1.05 becomes 1.25 at size
        // 1, and 1.35 becomes 1.52 at size .85.
        Vector3 middle = V(.05f, trunk + .2f * size, .04f);
        m.Rod(V(0, -.2f, 0), middle, .15f * size, flora.Trunk * 1.1f, 5, .1f * size, 0);
        int leaves = m.Corners.Count;
        (Vector3 Place, float Radius)[] masses =
        [
            .. Enumerable.Range(0, AROUND).Select(i => (
                middle + Around(i * 360f / AROUND + 30 * Chance(i, seed), .46f * size, (.12f + .16f * Chance(i, seed + 1)) * size),
                size * (.5f + .1f * Chance(i, seed + 2)))),
            (middle + V(0, .62f * size, 0), .54f * size),
        ];
        // At size 1 the four outer masses stand .46 from the middle with radii of at least .5, so
        // they overlap each other and the fifth one above them and form one body.
        SoftShapes.Crown(m, masses, dark, light, middle, 1.1f * size, seed);
        // The sway grows from nothing at height .5 to full at 1.5, so the top of the crown moves
        // more than its underside.
        m.SwayFrom(leaves, p => Math.Clamp(p.Y - .5f, 0, 1));
    }

    /// <summary>A bent trunk in rings and eight folded leaves.</summary>
    private static void Palm(MeshBuilder m, Flora flora)
    {
        Vector3 top = V(0, -.2f, 0);
        for (int i = 0; i < 6; i++)
        {
            float share = (i + 1) / 6f;
            // Height grows evenly but the lean grows with the square, so the trunk bends more
            // towards the top: at share .5 it is at x .125 and y 1.25, at share 1 at x .5 and y
            // 2.5.
            Vector3 next = V(.5f * share * share, 2.5f * share, .15f * share * share);
            // A ring narrows by .03, but the next one starts only .012 thinner than this one did,
            // so a step shows at each joint: .13 to .10, then .118 to .088.
            m.Rod(top, next, .13f - .012f * i, flora.Trunk * (i % 2 == 0 ? 1.1f : .95f), 6, .10f - .012f * i);
            top = next;
        }

        int leaves = m.Corners.Count;
        for (int leaf = 0; leaf < 8; leaf++)
        {
            // After the loop, top is the end of the last ring, so the leaves follow when the curve
            // of the trunk is changed.
            using (m.At(top, leaf * 45 + 20))
                PalmLeaf(m, flora);
        }

        m.SwayFrom(leaves, _ => 1);
    }

    private static void PalmLeaf(MeshBuilder m, Flora flora)
    {
        Vector3 from = Vector3.Zero;
        float width = .06f;
        for (int k = 1; k <= 4; k++)
        {
            // Half the width at the end of this step: about .20, .23, .17 and .06 from stalk to
            // tip. The lower limit keeps it from reaching zero or turning negative if the curve is
            // changed.
            float share = k / 4f, next = MathF.Max(.23f * MathF.Sin(.5f + share * 2.4f), .01f);
            // The sine lifts the midrib and the square pulls it down: it is about .12 high after
            // each of the first two steps, then falls to -.36 at the tip, 1.25 out.
            Vector3 to = V(0, .28f * MathF.Sin(share * 2.4f) - .55f * share * share, 1.25f * share);
            Vector3 colour = Mix(flora.LeafLight, flora.LeafDark, (k - 1) / 4f * .7f);
            m.Sheet(from, to, to + V(next, -.09f, 0), from + V(width, -.05f, 0), colour, colour * .6f);
            // The mirrored half starts from its outer edge, so that both halves go round in the
            // same order and face the same way. Changing only the signs of x would turn this one
            // over.
            m.Sheet(from + V(-width, -.05f, 0), to + V(-next, -.09f, 0), to, from, colour * .9f, colour * .55f);
            from = to;
            width = next;
        }
    }

    /// <summary>Three leafy masses of different height.</summary>
    private static void Bush(MeshBuilder m, Flora flora)
    {
        const int MASSES = 3;
        int leaves = m.Corners.Count;
        Vector3 colour = Mix(flora.Bush, flora.LeafLight, .35f);
        (Vector3 Place, float Radius)[] masses =
            [.. Enumerable.Range(0, MASSES).Select(static i => (Around(i * 120 + 20, .28f, .25f - .04f * i), .42f - .07f * i))];
        // The masses reach down to about -.17, -.14 and -.11, which leaves no gap at the ground,
        // and up to .67, .56 and .45.
        SoftShapes.Crown(m, masses, colour * .8f, colour * 1.3f, Vector3.Zero, .75f, 5);
        m.SwayFrom(leaves, p => Math.Clamp(p.Y * .5f, 0, 1));
    }

    /// <summary>Four blades of grass, one kind with a flower.</summary>
    private static void Tuft(MeshBuilder m, int seed, Flora flora)
    {
        // In Marram the builder already holds earlier tufts, so the normals are set from this
        // index on and not from 0.
        int blades = m.Corners.Count;
        for (int i = 0; i < 4; i++)
        {
            using (m.At(0, 0, 0, i * 90 + seed * 17))
            {
                float length = .12f + .1f * Chance(i, seed);
                Vector3 colour = Mix(flora.Blade, flora.LightBlade * 1.1f, Chance(i, seed + 4)), tip = V(0, length * 1.5f, length);
                m.Triangle(V(-.035f, 0, .03f), V(.035f, 0, .03f), tip, colour, plain: true);
                m.Triangle(V(.035f, 0, .03f), V(-.035f, 0, .03f), tip, colour * .85f, plain: true);
            }
        }

        // Lit like the ground they grow from; with their own normals, half of them would look black.
        for (int i = blades; i < m.Corners.Count; i++)
            m.Corners[i] = m.Corners[i] with { Normal = Vector3.UnitY };

        // The parity of the seed picks the kind: 3 grows a flower and 2 does not, which Marram
        // relies on. The flower is added after the loop above and so keeps its own normals.
        if (seed % 2 == 1)
            m.Blob(V(.05f, .22f, .04f), V(.05f, .05f, .05f), flora.Flower, flora.Flower, seed, .1f, 0);
    }

    /// <summary>A clump of the tall grass that holds dunes together.</summary>
    private static void Marram(MeshBuilder m, Flora flora)
    {
        const int TUFTS = 8;
        for (int i = 0; i < TUFTS; i++)
        {
            // Turning by 137 degrees and moving out with the square root spreads the tufts evenly
            // over a disc: the first stands in the middle, the eighth about .58 out. Without the
            // cast to float the division would give 0 and put them all in the middle.
            using (m.At(Around(i * 137, .62f * MathF.Sqrt(i / (float)TUFTS), 0), i * 50, 2.1f + .9f * Chance(i, 31)))
                Tuft(m, 2, flora);
        }
    }

    private static void Rock(MeshBuilder m, Flora flora)
    {
        Boulder(m, V(0, .3f, 0), V(.75f, .95f, .6f), flora, 16);
        Boulder(m, V(.7f, .05f, .3f), V(.45f, .4f, .42f), flora, 19);
    }

    /// <summary>
    /// A half height above .5 passes 1 instead of 0 to Lump: the .95 boulder in Rock does so, its
    /// .4 neighbour and the .46 stone do not.
    /// </summary>
    private static void Boulder(MeshBuilder m, Vector3 centre, Vector3 radii, Flora flora, int seed) =>
        SoftShapes.Lump(m, centre, radii, flora.Rock * .5f, flora.Rock * 1.18f, seed, .2f, radii.Y > .5f ? 1 : 0, edges: .8f);

    private static void Supplies(MeshBuilder m, Flora flora)
    {
        Crate(m, 0, 0, .40f, 14, flora.Crate);
        Crate(m, .40f, .10f, .30f, -20, flora.Crate * .82f);
        // The profile ends at radius 0, on the axis, which closes the top of the cask.
        using (m.At(-.34f, 0, .12f))
            m.Lathe([(.13f, 0), (.17f, .2f), (.13f, .42f), (0, .42f)], 7, flora.Cask * .8f, flora.Cask, flora.Cask * 1.1f);
    }

    private static void Crate(MeshBuilder m, float x, float z, float size, float yaw, Vector3 colour)
    {
        using (m.At(x, 0, z, yaw))
        {
            m.Box(0, 0, 0, size, size * .8f, size, colour, 0);
            // The band is a twentieth wider than the crate, so on one of size .40 it stands out by
            // .01 on each side.
            m.Box(0, size * .3f, 0, size * 1.05f, size * .14f, size * 1.05f, colour * .7f, 0);
        }
    }

    private static void Lamp(MeshBuilder m, Flora flora)
    {
        m.Drum(0, 0, 0, .12f, .12f, flora.Rock * .6f, 6, 0);
        m.Rod(V(0, .1f, 0), V(0, 1.35f, 0), .04f, flora.Post, 5);
        m.Rod(V(0, 1.33f, 0), V(.26f, 1.42f, 0), .032f, flora.Post, 4);
        m.Drum(.27f, 1.38f, 0, .07f, .06f, flora.Cask, 6, 0);
        // Only the ball is inside the block, so the post, the arm and the cap do not glow.
        using (m.Glowing(1))
            m.Ball(V(.27f, 1.28f, 0), .13f, flora.Light, 6, 3);
    }

    /// <summary>A dinghy tied to a post, with a crate in it. Its origin is at the water line.</summary>
    private static void Boat(MeshBuilder m, Flora flora)
    {
        IronvaleHarbour.RowingBoat(m, flora.Cask, flora.Crate * 1.1f);
        m.Box(0, .08f, .28f, .3f, .26f, .3f, flora.Crate, 0);
        // The post starts .7 below the water line, so its foot stays out of sight; the rope is
        // tied on at .42, below its top.
        m.Rod(V(.62f, -.7f, .9f), V(.6f, .62f, .92f), .07f, flora.Trunk, 5);
        m.Rod(V(.6f, .42f, .92f), V(.02f, .32f, .84f), .022f, flora.Crate, 4);
    }

    /// <summary>A bleached trunk with two branches, half in the sand.</summary>
    private static void Driftwood(MeshBuilder m, Flora flora)
    {
        Vector3 wood = Mix(flora.Trunk, Hex(0xE4D6BC), .55f), bend = V(.1f, .1f, .05f);
        // Both halves of the trunk have radius .12 where they meet at bend, so a change to one
        // must be made to the other. The ends lie lower than the trunk is thick, which buries its
        // underside.
        m.Rod(V(-1, .02f, -.12f), bend, .15f, wood, 6, .12f);
        m.Rod(bend, V(.95f, .04f, -.2f), .12f, wood * .95f, 6, .05f);
        m.Rod(V(-.3f, .08f, 0), V(-.55f, .26f, .5f), .06f, wood * .9f, 5, .03f);
        m.Rod(V(.4f, .08f, -.05f), V(.75f, .2f, .36f), .055f, wood * 1.05f, 5, .025f);
    }

    /// <summary>Pulled up on the beach and left leaning on its side, with its cask.</summary>
    private static void Dinghy(MeshBuilder m, Flora flora)
    {
        // The steps apply from left to right: scale, tip by 16 degrees, then lift. The lift comes
        // last, so it stays .12 whatever the size and the tilt.
        using (m.At(Size(1.15f) * TurnZ(16) * Move(0, .12f, 0)))
            IronvaleHarbour.RowingBoat(m, flora.Cask, flora.Crate * 1.2f);
        using (m.At(.82f, 0, -.5f))
            m.Lathe([(.15f, 0), (.2f, .2f), (.15f, .44f), (0, .44f)], 7, flora.Cask * .8f, flora.Cask, flora.Cask * 1.1f);
    }
}
