/*
 * Turns each soil's colours into recipes for its plants and rocks, and adds one cloud that belongs
 * to no soil. Nothing is modelled while the recipes are listed: each holds a delegate that later
 * fills the MeshBuilder it is given. The builders only append corners, so those with a stiff trunk
 * note the corner count before the leaves and hand it to SwayFrom afterwards. Rocks and stumps set
 * no sway. Heights are measured from the origin, and most shapes start below it so that their feet
 * are buried.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// What grows on an island and what lies between it: trees, palms, bushes, tufts and rocks, for both soils.
/// <c>Nature_Tree_Ironvale_Model01</c> and so on; they are planted in great numbers, so each costs few triangles.
/// </summary>
internal sealed class Plants : IModelSource
{
    /// <summary>
    /// Two soils with thirteen recipes each and the single cloud make 27. The sequence is lazy, so
    /// every enumeration creates new recipe objects.
    /// </summary>
    public IEnumerable<ModelRecipe> Models => Soil.All.SelectMany(Of).Append(new ModelRecipe("Nature_Cloud_Model01", Cloud));

    private static IEnumerable<ModelRecipe> Of(Soil soil)
    {
        // PaintHeight is set before the builder runs, so each plant starts from the same value.
        // The soil's name becomes part of the model's name: "Pine" on Skarn gives
        // Nature_Pine_Skarn_Model01.
        ModelRecipe Plant(string name, Action<MeshBuilder, Soil> build) => new($"Nature_{name}_{soil.Name}_Model01", m =>
        {
            m.PaintHeight = 0;
            build(m, soil);
        });
        yield return Plant("Tree", (m, s) => Tree(m, 1.05f, 3, s.LeafDark, s.LeafLight, s.Trunk, 1));
        // The same builder as for Tree, with the soil's other leaves. Each tree takes three
        // consecutive seeds, 3 to 5 above and 23 to 25 here, so the lumps of the two do not share
        // any.
        yield return Plant("TallTree", (m, s) => Tree(m, 1.35f, 23, s.OtherLeafDark, s.OtherLeafLight, s.Trunk, .85f));
        yield return Plant("Pine", Pine);
        yield return Plant("Palm", Palm);
        yield return Plant("Stump", Stump);
        yield return Plant("Bush", Bush);
        yield return Plant("Reed", Reed);
        // The last argument is a seed whose parity also decides on the flower: even is bare grass,
        // odd gets a bloom. Keep that in mind when changing either number.
        yield return Plant("Tuft", (m, s) => Tuft(m, s, 2));
        yield return Plant("Flower", (m, s) => Tuft(m, s, 3));
        yield return Plant("Stone", (m, s) => m.Blob(V(0, .15f, 0), V(.62f, .52f, .5f), s.Rock * .62f, s.Rock * 1.12f, 11, .22f, 1));
        yield return Plant("Rock", Rock);
        yield return Plant("Cliff", Cliff);
        yield return Plant("SeaRock", SeaRock);
    }

    /// <summary>Three lumps of leaves on a short trunk.</summary>
    private static void Tree(MeshBuilder m, float trunk, int seed, Vector3 dark, Vector3 light, Vector3 wood, float size)
    {
        m.Rod(V(0, -.2f, 0), V(.05f, trunk, .04f), .13f * size, wood, 6, .08f * size);
        // Corners from this index on are leaves. Taking the count before the trunk would make the
        // wood sway too.
        int leaves = m.Corners.Count;
        m.Blob(V(0, trunk + .35f * size, 0), V(.88f, .55f, .82f) * size, dark, light, seed, .15f);
        m.Blob(V(.42f * size, trunk + .12f * size, .3f * size), V(.6f, .40f, .55f) * size, dark, light, seed + 1, .12f, 0);
        m.Blob(V(-.4f * size, trunk + .72f * size, -.1f * size), V(.6f, .44f, .57f) * size, dark, light * 1.05f, seed + 2, .12f, 0);
        // Sway grows from 0 at a height of .5 to 1 at 1.5, so the crown moves more at its top than
        // where it meets the trunk.
        m.SwayFrom(leaves, p => Math.Clamp(p.Y - .5f, 0, 1));
    }

    /// <summary>Three skirts of needles, none of them straight.</summary>
    private static void Pine(MeshBuilder m, Soil soil)
    {
        m.Rod(V(0, -.2f, 0), V(0, .9f, 0), .11f, soil.Trunk, 6);
        int leaves = m.Corners.Count;
        for (int i = 0; i < 3; i++)
        {
            // The skirts start at .55, 1.10 and 1.65 with radii .78, .58 and .38. Each is .86
            // high, more than the step of .55, so it reaches into the next and hides the trunk's
            // end at .9.
            float y = .55f + i * .55f, radius = .78f - i * .20f;
            using (m.At(.04f * i, y, -.03f * i, i * 40))
                m.Lathe([(radius * .55f, .06f), (radius, 0), (radius * .45f, .48f), (0, .86f)], 7, soil.OtherLeafDark * .8f, Mix(soil.OtherLeafDark, soil.OtherLeafLight, .3f + i * .2f), Mix(soil.OtherLeafDark, soil.OtherLeafLight, .5f + i * .25f));
        }

        // The highest needles are at 1.65 + .86 = 2.51, where .4 per metre just reaches the limit
        // of 1.
        m.SwayFrom(leaves, p => Math.Clamp(p.Y * .4f, 0, 1));
    }

    /// <summary>A bent trunk in rings and eight folded leaves.</summary>
    private static void Palm(MeshBuilder m, Soil soil)
    {
        Vector3 top = V(0, -.2f, 0);
        for (int i = 0; i < 5; i++)
        {
            float t = (i + 1) / 5f;
            // Sideways movement grows with the square of t and height evenly, so the trunk starts
            // upright and leans further towards its top, ending at (.5, 2.5, .15).
            Vector3 next = V(.5f * t * t, 2.5f * t, .15f * t * t);
            // A ring tapers by .03 but the next starts only .014 thinner, which leaves a small
            // step at each joint. Ring 0 ends at .10 and ring 1 begins at .116.
            m.Rod(top, next, .13f - .014f * i, soil.Trunk * (i % 2 == 0 ? 1.1f : .95f), 5, .10f - .014f * i, bevel: 0);
            top = next;
        }

        int leaves = m.Corners.Count;
        for (int i = 0; i < 8; i++)
        {
            // After the loop above, top is the end of the last ring, so the leaves follow if the
            // trunk's curve is changed.
            using (m.At(top, i * 45 + 20))
                PalmLeaf(m, soil);
        }

        m.SwayFrom(leaves, _ => 1);
    }

    /// <summary>
    /// Three segments run along +z from the crown; from and width carry the end of one to the start
    /// of the next, so no gap opens between them.
    /// </summary>
    private static void PalmLeaf(MeshBuilder m, Soil soil)
    {
        Vector3 from = Vector3.Zero;
        float width = .06f;
        for (int k = 1; k <= 3; k++)
        {
            float t = k / 3f, next = MathF.Max(.25f * MathF.Sin(.5f + t * 2.4f), .01f);
            // The sine lifts the leaf and the squared term pulls it down: its height is about .14
            // after one third, .04 after two and -.36 at the tip.
            Vector3 to = V(0, .28f * MathF.Sin(t * 2.4f) - .55f * t * t, 1.25f * t), colour = Mix(soil.LeafLight, soil.LeafDark, (k - 1) / 3f * .7f);
            // Both halves share the rib between from and to, and their outer edges lie lower,
            // which makes the fold. The second half lists its corners from the other side so that
            // both wind the same way.
            m.Sheet(from, to, to + V(next, -.09f, 0), from + V(width, -.05f, 0), colour, colour * .6f);
            m.Sheet(from + V(-width, -.05f, 0), to + V(-next, -.09f, 0), to, from, colour * .9f, colour * .55f);
            (from, width) = (to, next);
        }
    }

    /// <summary>Somebody needed a mast.</summary>
    private static void Stump(MeshBuilder m, Soil soil)
    {
        m.Drum(0, -.1f, 0, .26f, .42f, soil.Trunk, 7, 0, Mix(soil.Trunk, soil.Sand, .6f), .05f);
        // The roots taper and end at -.06, just under the ground.
        m.Rod(V(.12f, .05f, .10f), V(.42f, -.06f, .30f), .09f, soil.Trunk, 5, .04f);
        m.Rod(V(-.14f, .05f, .06f), V(-.40f, -.06f, .22f), .08f, soil.Trunk, 5, .04f);
    }

    private static void Bush(MeshBuilder m, Soil soil)
    {
        m.Blob(V(0, .18f, 0), V(.42f, .34f, .4f), soil.LeafDark, soil.Bush, 5, .16f);
        m.Blob(V(.3f, .12f, .14f), V(.28f, .24f, .28f), soil.LeafDark, soil.Bush * 1.1f, 8, .14f, 0);
        // There is no trunk to spare, so sway starts at corner 0. The clamp keeps leaves below the
        // ground from getting a negative weight.
        m.SwayFrom(0, p => Math.Clamp(p.Y * .5f, 0, 1));
    }

    /// <summary>Stands in shallow water, with its feet below it.</summary>
    private static void Reed(MeshBuilder m, Soil soil)
    {
        for (int i = 0; i < 6; i++)
        {
            // Feet are at -.5 and the origin is the water line. The different second arguments of
            // Chance vary distance, height and colour separately.
            Vector3 foot = Around(i * 60, .12f + .08f * Chance(i, 3), -.5f), top = foot + V(.10f * Sin(i * 70), .95f + .4f * Chance(i, 5), .08f);
            m.Triangle(foot - V(.035f, 0, 0), foot + V(.035f, 0, .02f), top, Mix(soil.DarkGrass, soil.LightGrass, Chance(i, 7)));
            // The same blade with its corners reversed, for whoever looks from behind.
            m.Triangle(foot + V(.035f, 0, .02f), foot - V(.035f, 0, 0), top, soil.DarkGrass);
            if (i % 2 == 0)
                m.Rod(top - V(0, .22f, 0), top, .035f, soil.Trunk, 5);
        }

        // What is under water gets no sway; above it, the weight equals the height.
        m.SwayFrom(0, p => Math.Clamp(p.Y, 0, 1));
    }

    /// <summary>Four blades of grass, one kind with a flower.</summary>
    private static void Tuft(MeshBuilder m, Soil soil, int seed)
    {
        for (int i = 0; i < 4; i++)
        {
            // The seed turns the whole tuft as well: blades start at 34 degrees for seed 2 and at
            // 51 for seed 3.
            using (m.At(0, 0, 0, i * 90 + seed * 17))
            {
                float length = .12f + .1f * Chance(i, seed);
                Vector3 colour = Mix(soil.DarkGrass, soil.LightGrass * 1.1f, Chance(i, seed + 4)), tip = V(0, length * 1.5f, length);
                m.Triangle(V(-.035f, 0, .03f), V(.035f, 0, .03f), tip, colour, plain: true);
                m.Triangle(V(.035f, 0, .03f), V(-.035f, 0, .03f), tip, colour * .85f, plain: true);
            }
        }

        if (seed % 2 == 1)
            m.Pebble(V(.05f, .22f, .04f), V(.055f, .045f, .055f), soil.Flower, 1.4f, 4, 2);
        // Blades are rooted at y = 0 and nothing here lies lower, so the weight needs no clamp
        // against negative values.
        m.SwayFrom(0, p => p.Y * 2);
    }

    private static void Rock(MeshBuilder m, Soil soil)
    {
        m.Blob(V(0, .3f, 0), V(.75f, .95f, .6f), soil.Rock * .6f, soil.Rock * 1.12f, 16, .24f);
        m.Blob(V(.7f, .05f, .3f), V(.45f, .4f, .42f), soil.Rock * .6f, soil.Rock * 1.1f, 19, .24f, 0);
    }

    /// <summary>A piece of steep coast with grass on its shoulders.</summary>
    private static void Cliff(MeshBuilder m, Soil soil)
    {
        foreach ((float x, float height, int seed) in new[] { (-1.0f, 1.5f, 31), (.1f, 2.0f, 37), (1.1f, 1.3f, 41) })
        {
            // The centre is at a quarter of the height and the radius is the full height, so the
            // middle column of 2.0 goes from -1.5 to 2.5 before roughness. Its grass is centred at
            // 2.32, where the rock is already narrower than the grass, which therefore shows as a
            // collar.
            m.Blob(V(x, height * .25f, 0), V(.85f, height, .75f), soil.Rock * .55f, soil.Rock * 1.1f, seed, .20f);
            m.Blob(V(x, height * 1.16f, -.05f), V(.62f, .16f, .55f), soil.DarkGrass, soil.LightGrass, seed + 1, .14f, 0);
        }
    }

    /// <summary>Two teeth of rock in the surf; the water line is at its origin.</summary>
    private static void SeaRock(MeshBuilder m, Soil soil)
    {
        // Centred below the water line: about .7 of this lump stands out of the water and .9 is
        // under it.
        m.Blob(V(0, -.1f, 0), V(.70f, .80f, .55f), soil.Rock * .45f, soil.Rock * 1.05f, 51, .24f);
        m.Blob(V(.75f, -.2f, .25f), V(.45f, .50f, .40f), soil.Rock * .45f, soil.Rock, 57, .24f, 0);
        m.Blob(V(-.55f, -.25f, .40f), V(.30f, .34f, .28f), soil.Rock * .45f, soil.Rock * .95f, 59, .20f, 0);
    }

    /// <summary>Lies over islands that nobody has seen yet.</summary>
    private static void Cloud(MeshBuilder m)
    {
        // Cloud does not go through Plant, so it has to set this itself.
        m.PaintHeight = 0;
        Vector3 low = Hex(0xB9C4D6), high = Hex(0xF7F8FC);
        foreach ((float x, float y, float z, float radius, int seed) in new[] { (0f, .45f, 0f, .85f, 1), (.85f, .30f, .15f, .62f, 2), (-.85f, .28f, .10f, .66f, 3), (.30f, .24f, .60f, .55f, 4) })
            m.Blob(V(x, y, z), V(radius, radius * .72f, radius * .9f), low, high, seed, .08f);
    }
}
