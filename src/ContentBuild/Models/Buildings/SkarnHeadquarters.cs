/*
 * Builds the model of Skarn's head office for a given level, from three stacked slabs on a plinth
 * up to a complex with towers, annex, lift and bridge. Headquarters receives two callbacks,
 * HeadOffice for the building and Sign for its standard. HeadOffice opens the plinth's scope,
 * draws the basic parts, adds others as the level passes their thresholds and ends with Summit on
 * the highest roof. The methods share only the MeshBuilder and the positions of walls and roofs,
 * which are repeated as plain numbers. Whoever moves or resizes a storey must therefore adjust the
 * parts that lean on it.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>The Head Office, Skarn's headquarters.</summary>
public sealed class SkarnHeadquarters : IModelSource
{
    public IEnumerable<ModelRecipe> Models => Headquarters("SBuild_HQ", HeadOffice, Sign);

    /// <summary>
    /// The standard rises by .80 for each upper storey, a little less than the .95 by which Summit
    /// stacks them. With three storeys, its height is 4.80 + 2.40 = 7.20.
    /// </summary>
    private static void Sign(MeshBuilder m, int level) =>
        ChevronStandard(m, 2.45f, 4.80f + UpperStoreys(level) * .80f);

    /// <summary>Three slabs with a glass office on their corner. Promotions add towers, then storeys.</summary>
    private static void HeadOffice(MeshBuilder m, int level)
    {
        m.PaintHeight = 4.2f;
        // Inside this scope, y = 0 is the top of the plinth. Everything that stands on it must be
        // drawn before the scope closes.
        using (Slab(m, 6))
        {
            // Each y is the sum of the heights below it: 1.25, then 1.25 + 1.00 = 2.25. The third
            // storey ends at 2.25 + .80 = 3.05, where Summit begins.
            Storey(m, .10f, 0, -.35f, 4.70f, 1.25f, 4.10f, Slate);
            Storey(m, .35f, 1.25f, -.55f, 3.90f, 1.00f, 3.30f, DarkSlate * 1.25f);
            Storey(m, .85f, 2.25f, -.75f, 2.50f, .80f, 2.40f, Slate);
            ChiefsOffice(m, -1.10f, 2.25f, .55f, 1.55f, 1.20f);
            // The office's roof ends at 2.25 + .10 + 1.20 + .14 = 3.69, so the rim lies right on
            // it.
            Rim(m, V(-1.10f, 3.69f, .55f), 1.72f, 1.72f, Crimson * .7f);
            // The lowest storey's front wall is at -.35 + 4.10 / 2 = 1.70, so the entrance is
            // placed .02 before it.
            Entrance(m, 1.72f);
            Banners(m, level);
            RoofWorks(m);
            // Numbers measures from the middle of a block, so the origin moves to the lowest
            // storey's centre. Width and depth must stay equal to that storey's, or the digits
            // float or sink into the wall.
            using (m.At(.10f, 0, -.35f))
                Numbers(m, 1, 4.70f, 4.10f, .34f, .20f, -1.80f, -1.45f);

            m.Locator("loc_slot01", V(1.70f, 2.25f, .72f));
            m.Locator("loc_slot02", V(-1.05f, 2.25f, -1.45f));
            m.Locator("loc_spawn01", V(.35f, 0, 2.6f));
            Vector3 towers = level >= 20 ? Gold : Crimson;
            // The growth is a total, not a sum of steps: the rear tower is 3.70 high at first,
            // 4.60 from level 9 and 5.50 from level 18.
            float growth = level >= 18 ? 1.80f : level >= 9 ? .90f : 0;
            if (level >= 2)
                Tower(m, -2.26f, -2.16f, 1.15f, 3.70f + growth, towers, hasBanner: level >= 7);
            // The hedge holds the front corner until the tower needs the same ground.
            if (level >= 3)
                Tower(m, 2.26f, 2.16f, 1.15f, 2.90f + growth, towers, hasBanner: level >= 7);
            else
                Hedge(m, 2.30f, 2.40f, .80f);
            // The highest threshold is tested first, because level 17 would pass the lower ones
            // too.
            if (level >= 5)
                Wing(m, level >= 17 ? 3 : level >= 10 ? 2 : 1);
            if (level >= 6)
                RoofGuns(m);
            if (level >= 11)
                Edge(m, V(.10f, 1.25f, -.35f), 4.90f, 4.30f, Crimson * 1.15f);
            if (level >= 12)
                Searchlights(m);
            if (level >= 13)
                Lift(m);
            if (level >= 15)
                Skywalk(m);
            if (level >= 14)
                Cornices(m, level);
            if (level >= 16)
                Edge(m, V(.35f, 2.25f, -.55f), 4.10f, 3.50f, Crimson * 1.15f);
            // This edge lies .07 higher and .02 further out than the crimson one of level 11. It
            // covers the upper part of that edge without sharing a face with it.
            if (level >= 19)
                Edge(m, V(.10f, 1.32f, -.35f), 4.94f, 4.34f, Gold);
            Summit(m, level);
        }
    }

    /// <summary>A shaft with one long window on each visible side, divided by its floors, taller than the slabs around it.</summary>
    internal static void Tower(MeshBuilder m, float x, float z, float width, float height, Vector3 roof, bool hasBanner)
    {
        const float FRAME = .05f;
        m.Box(x, 0, z, width, height, width, DarkSlate * 1.25f, .06f);
        // The window takes up 30 to 90 percent of the height, for example 1.11 to 3.33 on a tower
        // of 3.70, so it stretches when the tower grows. The frame is shallower than the glass,
        // which therefore stands out from it.
        m.Box(x, height * .30f - FRAME, z + width / 2, width * .34f + 2 * FRAME, height * .60f + 2 * FRAME, .03f, DarkSlate * .6f, 0);
        m.Box(x - width / 2, height * .30f - FRAME, z, .03f, height * .60f + 2 * FRAME, width * .34f + 2 * FRAME, DarkSlate * .6f, 0);
        m.Pane(x, height * .30f, z + width / 2, width * .34f, height * .60f, .05f, Ice * .85f, .45f);
        m.Pane(x - width / 2, height * .30f, z, .05f, height * .60f, width * .34f, Ice * .85f, .45f);
        // Bands at 45, 60 and 75 percent of the height cut the window into four equal parts. The
        // shift of .02 makes them stand out by .035 on the front and left, and sinks them by .005
        // into the other two walls.
        for (int floor = 1; floor < 4; floor++)
            m.Box(x - .02f, height * (.30f + floor * .15f), z + .02f, width + .03f, .07f, width + .03f, DarkSlate * 1.1f, 0);

        Louvres(m, V(x, height * .1f, z + width / 2), 0, width * .5f);
        Louvres(m, V(x - width / 2, height * .1f, z), -90, width * .5f);
        m.Box(x, height, z, width + .24f, .20f, width + .24f, roof * .75f, .05f, roof, closed: true);
        Rim(m, V(x, height + .20f, z), width + .16f, width + .16f, roof * .7f);
        m.Box(x, height + .20f, z, width * .74f, .06f, width * .74f, roof * .6f, 0, roof * .85f);
        m.Box(x, height + .26f, z, width * .34f, .16f, width * .34f, Slate, .03f, LightSlate);
        // The pole starts inside the small block on the roof, which hides its foot. Banner picks
        // the flag's direction by the sign of x, so x must be measured from the building's centre.
        if (hasBanner)
            Banner(m, V(x, height + .30f, z), 1.70f);
    }

    /// <summary>
    /// Sign, Summit and Cornices all take their count from here, so that standard, storeys and
    /// golden edges agree.
    /// </summary>
    private static int UpperStoreys(int level) => level >= 14 ? 3 : level >= 8 ? 2 : level >= 4 ? 1 : 0;

    /// <summary>What is on the highest roof. Some levels put another storey under it.</summary>
    private static void Summit(MeshBuilder m, int level)
    {
        float roof = 3.05f, paved = 1.30f;
        // The widths are 2.10, 1.70 and 1.30. Each turn overwrites the paving's size, so the
        // topmost roof decides: 1.764, 1.428, and then 1.30, because 1.30 * .84 = 1.092 is below
        // the minimum.
        for (int i = 0; i < UpperStoreys(level); i++)
        {
            float width = 2.10f - i * .40f;
            Storey(m, .95f, roof, -.85f, width, .95f, width - .10f, i == 0 ? DarkSlate * 1.25f : Slate, Crimson);
            roof += .95f;
            paved = MathF.Max(1.30f, width * .84f);
            Rim(m, V(.95f, roof, -.85f), width + .04f, width - .06f, Crimson * .7f);
        }

        // On the crimson roof, the scanner's shadow would look like a hole.
        m.Box(.95f, roof, -.85f, paved, .05f, paved - .10f, DarkSlate, 0, DarkSlate * 1.3f);
        m.Box(.95f, roof, -.85f, .80f, .34f, .60f, DarkSlate * 1.2f, .05f, Slate);
        Scanner(m, V(.95f, roof + .34f, -.85f));
    }

    /// <summary>Crimson cloth with a golden hem on the two walls that the player sees, more of it with each rank.</summary>
    private static void Banners(MeshBuilder m, int level)
    {
        // Whole-number division gives one cloth below level 4, then two, three from level 8 and
        // four from level 12. They hang .02 before the middle storey's front wall.
        for (int i = 0; i < Math.Min(1 + level / 4, 4); i++)
            Cloth(m, V(2.02f - i * .82f, 2.12f, 1.12f), 0);
        // There are none below level 5 and three from level 15, on the lowest storey's left wall
        // at .10 - 4.70 / 2 = -2.25.
        for (int i = 0; i < Math.Min(level / 5, 3); i++)
            Cloth(m, V(-2.27f, 1.12f, -1.35f + i * .72f), -90);
    }

    private static void Cloth(MeshBuilder m, Vector3 top, float turn)
    {
        const float WIDTH = .46f, DROP = .78f;
        using (m.At(top.X, top.Y, top.Z, turn))
        {
            m.Box(0, -DROP, 0, WIDTH, DROP, .05f, Crimson * 1.1f, 0);
            // The hem is thicker than the cloth and overlaps its lower end by .01, which leaves no
            // gap.
            m.Box(0, -DROP - .07f, 0, WIDTH, .08f, .06f, Gold, 0);
            Chevron(m, 0, -DROP * .45f, .035f, WIDTH * .42f, Bone);
        }
    }

    /// <summary>Golden edges on all upper storeys.</summary>
    private static void Cornices(MeshBuilder m, int level)
    {
        // Heights and sizes follow Summit: its first upper roof is at 3.05 + .95 = 4.00, and 2.24
        // is that storey's width plus .14. Change them together.
        for (int i = 0; i < UpperStoreys(level); i++)
            Edge(m, V(.95f, 4f + i * .95f, -.85f), 2.24f - i * .40f, 2.14f - i * .40f, Gold);
    }

    private static void Entrance(MeshBuilder m, float z)
    {
        // The porch reaches back behind z into the wall, so no gap opens between them.
        m.Box(.35f, 0, z + .06f, 1.70f, .88f, .36f, DarkSlate, .03f, closed: true);
        m.Pane(.35f, .04f, z + .235f, 1.05f, .70f, .04f, Ice * .9f, .55f);
        m.Box(.35f, 0, z + .255f, .05f, .78f, .04f, Gunmetal, 0);
        m.Box(.35f, .82f, z + .44f, 2.30f, .10f, .86f, Crimson, .03f, Crimson * 1.12f, closed: true);
        m.Box(.35f, 0, z + .66f, 1.30f, .012f, .80f, DarkCrimson * 1.35f, 0);

        // a ceremonial ribbon
        foreach (int side in BothSides)
            m.Drum(.35f + side * .82f, 0, z + .95f, .055f, .42f, Gold, 7, .01f);

        m.Box(.35f, .30f, z + .95f, 1.60f, .08f, .02f, Crimson * 1.2f, 0, closed: true);
    }

    /// <summary>An annex beside the entrance that reaches beyond the slab.</summary>
    private static void Wing(MeshBuilder m, int storeys)
    {
        // The ground floor is 1.55 high and the others .95, which puts the roof at 1.55, 2.50 or
        // 3.45.
        float roof = storeys * .95f + .60f;
        Storey(m, -1.75f, 0, 2.30f, 2.00f, 1.55f, 1.35f, Slate);
        for (int i = 1; i < storeys; i++)
            Storey(m, -1.75f, i * .95f + .60f, 2.30f, 1.80f, .95f, 1.20f, DarkSlate * 1.25f);
        m.Box(-1.75f, roof, 2.30f, 1.30f, .16f, .85f, Crimson, .03f);
        // A chevron stands upright by itself. The turn must come before the move, or it would
        // swing the position around the origin as well.
        using (m.At(TurnX(-90) * Move(-1.75f, roof + .17f, 2.40f)))
            Chevron(m, 0, 0, 0, .40f, Bone);
    }

    /// <summary>Shafts and pipes on the flat roofs, where nobody but the player looks.</summary>
    private static void RoofWorks(MeshBuilder m)
    {
        foreach ((float x, float y, float z, float turn) in new[] { (-1.92f, 1.25f, -1.35f, 0), (-.72f, 1.25f, 1.38f, 90), (.62f, 2.25f, .78f, 90) })
        {
            using (m.At(x, y, z, turn))
            {
                m.Box(0, 0, 0, .34f, .20f, .62f, Gunmetal * 1.7f, .03f, LightSlate);
                for (int i = 0; i < 3; i++)
                    m.Box(0, .20f, i * .17f - .17f, .24f, .012f, .08f, DarkSlate * .6f, 0);
            }
        }

        // Each pipe starts at the edge of a shaft, here at -1.35 + .62 / 2 = -1.04, and leads
        // towards the middle storey. It has to move along with its shaft.
        m.Pipe(.045f, Copper, V(-1.92f, 1.34f, -1.04f), V(-1.92f, 1.34f, -.62f), V(-1.62f, 1.34f, -.62f));
        m.Pipe(.045f, Copper, V(-.41f, 1.34f, 1.38f), V(.10f, 1.34f, 1.38f), V(.10f, 1.34f, 1.10f));
    }

    /// <summary>A raised edge around a flat roof, with bolts on its corners.</summary>
    private static void Rim(MeshBuilder m, Vector3 roof, float width, float depth, Vector3 colour)
    {
        const float THICK = .07f, HIGH = .05f;
        foreach (int side in BothSides)
        {
            m.Box(roof.X, roof.Y, roof.Z + side * (depth - THICK) / 2, width, HIGH, THICK, colour, 0);
            // These strips are shorter by two thicknesses, so they fit between the other two
            // without overlapping at the corners.
            m.Box(roof.X + side * (width - THICK) / 2, roof.Y, roof.Z, THICK, HIGH, depth - 2 * THICK, colour, 0);
            foreach (int end in BothSides)
                m.Box(roof.X + side * (width / 2 - .07f), roof.Y + HIGH, roof.Z + end * (depth / 2 - .07f), .11f, .04f, .11f, LightSlate, 0);
        }
    }

    /// <summary>An air inlet in a wall.</summary>
    private static void Louvres(MeshBuilder m, Vector3 place, float turn, float width)
    {
        using (m.At(place.X, place.Y, place.Z, turn))
        {
            m.Box(0, 0, 0, width, width * .7f, .05f, DarkSlate * .55f, 0);
            for (int i = 0; i < 3; i++)
                m.Box(0, width * (.06f + .22f * i), .02f, width * 1.06f, width * .1f, .08f, LightSlate, 0);
        }
    }

    /// <summary>They look like air conditioning.</summary>
    private static void RoofGuns(MeshBuilder m)
    {
        foreach ((float x, float y, float z) in new[] { (1.62f, 2.25f, .78f), (-1.90f, 1.25f, .90f) })
        {
            // The last argument enlarges the whole gun: the block of .56 becomes .84 wide.
            using (m.At(x, y, z, -24, 1.5f))
            {
                m.Box(0, 0, 0, .56f, .34f, .56f, Gunmetal * 1.6f, .05f, LightSlate);
                m.Box(-.12f, .12f, .48f, .10f, .14f, .56f, LightSlate, .02f, closed: true);
                m.Box(.12f, .12f, .48f, .10f, .14f, .56f, LightSlate, .02f, closed: true);
            }
        }
    }

    /// <summary>A coloured edge on the two visible sides of a roof.</summary>
    internal static void Edge(MeshBuilder m, Vector3 roof, float width, float depth, Vector3 colour)
    {
        // The strip reaches from .11 below the roof's surface to .01 above it. Its middle lies on
        // the given size, so callers pass more than the roof's own, such as 4.90 for a roof of
        // 4.80.
        m.Box(roof.X, roof.Y - .11f, roof.Z + depth / 2, width, .12f, .06f, colour, 0);
        m.Box(roof.X - width / 2, roof.Y - .11f, roof.Z, .06f, .12f, depth, colour, 0);
    }

    /// <summary>Lamps at the front corner of the lowest roof that look for visitors.</summary>
    private static void Searchlights(MeshBuilder m)
    {
        foreach ((float x, float z) in new[] { (-2.00f, -.20f), (.20f, 1.45f) })
        {
            using (m.At(x, 1.25f, z, -55))
            {
                m.Box(0, 0, 0, .16f, .26f, .16f, Gunmetal * 1.6f, 0);
                m.Rod(V(0, .40f, -.20f), V(0, .52f, .22f), .20f, Bone, 8, .26f);
                using (m.Glowing(.8f))
                    m.Rod(V(0, .515f, .21f), V(0, .525f, .25f), .21f, Ice, 8, bevel: 0);
            }
        }
    }

    /// <summary>A glass shaft from the ground to the chief's floor.</summary>
    private static void Lift(MeshBuilder m)
    {
        using (m.Glowing(.46f))
            m.Box(-2.36f, 0, .62f, .44f, 2.90f, .60f, Ice * .75f, 0);
        for (int i = 0; i < 4; i++)
            m.Box(-2.36f, i * .92f, .62f, .52f, .10f, .68f, Bone, 0, closed: true);
        // The cap begins at 2.88 and so swallows the upper end of the glass at 2.90.
        m.Box(-2.36f, 2.88f, .62f, .60f, .14f, .76f, Crimson, .03f, Crimson * 1.12f, closed: true);
    }

    /// <summary>A glass bridge between the front tower and the offices.</summary>
    private static void Skywalk(MeshBuilder m)
    {
        // The bridge runs from z = 0 to 1.80. Its front end is hidden in the tower, whose rear
        // wall is at 2.16 - .575 = 1.585, and its rear end in the middle storey.
        m.Box(2.05f, 1.95f, .90f, .56f, .10f, 1.80f, DarkSlate * 1.2f, 0, closed: true);
        using (m.Glowing(.46f))
            m.Box(2.05f, 2.05f, .90f, .48f, .42f, 1.80f, Ice * .75f, 0);
        m.Box(2.05f, 2.47f, .90f, .62f, .10f, 1.80f, Crimson, 0, Crimson * 1.12f, closed: true);
    }
}
