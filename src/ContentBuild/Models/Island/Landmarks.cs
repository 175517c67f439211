using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// The landmark after which each island of the Moorings is named: <c>Landmark_01_Model01</c> for the first camp and so on. They are placed
/// on land, are about three metres wide and also fit on the world map.
/// </summary>
internal sealed class Landmarks : IModelSource
{
    private static readonly Action<MeshBuilder>[] s_Islands =
    [
        Teacup, Hook, Kettle, Drum, Ferry, GullStone, OldWinch, Candle, Steps, SaltPans,
        LampPosts, Cat, Paperweight, Compass, Goodbye, LostProperty, FogBell, LongTable, SmallPrint, Anchor,
    ];

    public IEnumerable<ModelRecipe> Models => s_Islands.Select((build, i) => new ModelRecipe($"Landmark_{i + 1:00}_Model01", m =>
    {
        m.PaintHeight = 2.4f;
        build(m);
    })
    { Facing = ModelFacing.Backward, NeverTurns = true });

    /// <summary>Teacup Rock.</summary>
    private static void Teacup(MeshBuilder m)
    {
        m.Lathe([(.75f, 0), (1.35f, .10f), (1.42f, .18f), (.60f, .16f)], 14, Cream * .9f, White, Cream);
        m.Lathe([(.48f, .14f), (.62f, .22f), (.98f, .75f), (1.08f, 1.25f), (.98f, 1.25f), (.90f, 1.05f), (0, 1.02f)], 14, Cream, White, Teal, White, Cream, Copper * .9f);
        m.Pipe(.10f, White, V(1.00f, 1.08f, 0), V(1.48f, 1.00f, 0), V(1.42f, .55f, 0), V(.90f, .42f, 0));
    }

    /// <summary>Nettlehook: an overgrown hook.</summary>
    private static void Hook(MeshBuilder m)
    {
        m.Blob(V(0, .1f, 0), V(1.1f, .42f, .9f), DarkStone * .7f, Stone, 4, .16f);
        m.Pipe(.16f, Steel * .8f, V(.1f, .2f, 0), V(.1f, 1.9f, 0), V(-.30f, 2.35f, 0), V(-.85f, 2.15f, 0), V(-.98f, 1.60f, 0));
        m.Rod(V(-.98f, 1.62f, 0), V(-.86f, 1.22f, 0), .14f, Steel, 6, .02f);
        for (int i = 0; i < 6; i++)
            m.Blob(V(.1f + .16f * Sin(i * 120), .45f + i * .24f, .16f * Cos(i * 120)), V(.22f, .16f, .22f), Olive * .8f, Hex(0x91AA58), i, .16f, 0);
    }

    /// <summary>Lower Kettle.</summary>
    private static void Kettle(MeshBuilder m)
    {
        m.Pebble(V(0, .78f, 0), V(1.05f, .80f, 1.0f), Copper * .9f, 2.4f, 14, 7, Copper * 1.15f);
        m.Drum(0, 1.50f, 0, .55f, .14f, Brass, 12, .04f);
        m.Ball(V(0, 1.75f, 0), .15f, Orange, 8, 5);
        m.Rod(V(-.75f, .70f, .30f), V(-1.55f, 1.35f, .55f), .22f, Copper, 9, .11f);
        m.Pipe(.09f, Dark, V(.80f, 1.25f, 0), V(.62f, 2.25f, 0), V(-.45f, 2.25f, 0), V(-.66f, 1.35f, 0));
    }

    /// <summary>Jamboree: a drum and a horn.</summary>
    private static void Drum(MeshBuilder m)
    {
        m.Drum(0, 0, 0, 1.45f, .16f, Wood, 16, .03f, Plank);
        m.Drum(-.35f, .16f, -.25f, .66f, .78f, Orange, 14, .02f, Cream);
        foreach (float y in (ReadOnlySpan<float>)[.16f, .86f])
            m.Drum(-.35f, y, -.25f, .70f, .10f, Brass, 14, .01f, Cream);
        using (m.At(TurnX(60) * TurnY(-40) * Move(.62f, .75f, .20f)))
            m.Lathe([(.05f, -.7f), (.07f, 0), (.18f, .35f), (.48f, .62f), (.44f, .60f), (.06f, .1f)], 12, Brass, Brass, Brass * 1.1f, Copper, Copper * .5f);
        m.Rod(V(.62f, .16f, .20f), V(.62f, .80f, .20f), .05f, Wood, 6);
        Bunting(m, V(-1.30f, 1.7f, -.60f), V(1.30f, 1.7f, -.60f), 7);
        m.Rod(V(-1.30f, 0, -.60f), V(-1.30f, 1.75f, -.60f), .045f, Wood, 5);
        m.Rod(V(1.30f, 0, -.60f), V(1.30f, 1.75f, -.60f), .045f, Wood, 5);
    }

    /// <summary>Slow Ferry.</summary>
    private static void Ferry(MeshBuilder m)
    {
        using (m.At(TurnZ(7) * TurnY(-24)))
        {
            m.Prism(Outline.Rectangle(2.9f, 1.3f, .42f), 0, .48f, .05f, Teal, Plank, -.06f);
            m.Prism(Outline.Rectangle(3.0f, 1.4f, .44f), .40f, .50f, .02f, Orange, Plank);
            m.Box(.25f, .48f, 0, 1.35f, .62f, .82f, Cream, .05f);
            m.Box(.25f, 1.08f, 0, 1.60f, .09f, 1.02f, Orange, .03f);
            for (int i = 0; i < 3; i++)
                Window(m, -.18f + i * .43f, .72f, .41f, .26f, .20f);
            m.Drum(-.72f, .48f, 0, .20f, 1.15f, Dark, 10, .03f);
            m.Drum(-.72f, 1.15f, 0, .205f, .20f, Orange, 10, 0);
        }

        m.Blob(V(.9f, .05f, .75f), V(.55f, .30f, .42f), DarkStone * .7f, Stone, 9, .2f, 0);
    }

    /// <summary>Gullwick.</summary>
    private static void GullStone(MeshBuilder m)
    {
        m.Blob(V(0, .65f, 0), V(.85f, 1.25f, .75f), DarkStone * .65f, Stone * 1.05f, 16, .2f);
        m.Blob(V(-.85f, .25f, .25f), V(.60f, .65f, .50f), DarkStone * .65f, Stone, 23, .2f);
        foreach ((float x, float y, float z, float yaw) in new[] { (0f, 1.85f, 0f, -40f), (-.85f, .85f, .25f, 20f), (.62f, .95f, .35f, -70f) })
        {
            using (m.At(x, y, z, yaw, 1.9f))
                Gull(m);
        }
    }

    /// <summary>Old Winch.</summary>
    private static void OldWinch(MeshBuilder m)
    {
        m.Drum(0, 0, 0, 1.25f, .28f, DarkStone, 12, .06f, Stone);
        foreach (int side in BothSides)
        {
            m.Rod(V(-.65f, .2f, side * .45f), V(0, 1.35f, side * .42f), .14f, Olive, 4);
            m.Rod(V(.65f, .2f, side * .45f), V(0, 1.35f, side * .42f), .14f, Olive, 4);
        }

        m.Rod(V(0, 1.35f, -.40f), V(0, 1.35f, .55f), .34f, Wood, 10);
        using (m.At(TurnZ(16) * Move(0, 1.35f, .66f)))
            HandWheel(m, 1.02f, .10f, 6, Copper * .8f, Wood, Copper);
        Chain(m, V(.32f, 1.25f, 0), V(1.50f, .08f, .35f), .24f, Copper * .75f);
    }

    /// <summary>Candlemoor.</summary>
    private static void Candle(MeshBuilder m)
    {
        m.Lathe([(1.0f, 0), (1.15f, .08f), (1.12f, .20f), (.55f, .16f)], 12, Brass, Brass * 1.1f, Brass);
        foreach ((float x, float z, float height, float radius) in new[] { (0f, -.10f, 1.70f, .34f), (-.55f, .30f, .95f, .25f), (.48f, .35f, 1.25f, .27f) })
        {
            m.Drum(x, .12f, z, radius, height, Cream, 9, .06f, White, .02f);
            m.Blob(V(x + radius * .8f, height * .72f, z + radius * .4f), V(.11f, .26f, .11f), Cream, White, 3, .1f, 0);
            using (m.Glowing(1))
                m.Lathe([(.03f, height + .12f), (.12f, height + .26f), (.07f, height + .46f), (0, height + .62f)], 6, Orange, Warm, Warm);
        }
    }

    /// <summary>Thirteen Steps.</summary>
    private static void Steps(MeshBuilder m)
    {
        const int STEPS = 13;
        for (int i = 0; i < STEPS; i++)
        {
            using (m.At(Around(i * 26 + 90, .80f), -i * 26))
                m.Box(0, 0, 0, .80f, .14f + i * .15f, .38f, Mix(DarkStone, Stone, i / 13f), .03f, i == STEPS - 1 ? Orange : Stone * 1.08f);
        }

        m.Drum(0, 0, 0, .38f, 1.75f, DarkStone, 9, .05f, Stone);
    }

    /// <summary>Saltpan Row.</summary>
    private static void SaltPans(MeshBuilder m)
    {
        for (int i = 0; i < 4; i++)
        {
            using (m.At(i % 2 * 1.35f - .68f, 0, i / 2 * 1.1f - .55f))
            {
                m.Box(0, 0, 0, 1.25f, .16f, 1.0f, Plank, .03f, Wood);
                m.Box(0, .10f, 0, 1.08f, .075f, .84f, i == 2 ? White : LightTeal, 0);
                if (i % 2 == 0)
                    m.Lathe([(.36f, .16f), (.18f, .48f), (0, .62f)], 8, White * .94f, White);
            }
        }

        m.Rod(V(.2f, .1f, .75f), V(.85f, 1.20f, .35f), .035f, Wood, 5);
        m.Box(.15f, .16f, .80f, .46f, .07f, .07f, Orange, 0);
    }

    /// <summary>Lamppost Isle: seven lamp posts.</summary>
    private static void LampPosts(MeshBuilder m)
    {
        for (int i = 0; i < 7; i++)
        {
            Vector3 foot = i == 0 ? default : Around(i * 60, 1.0f);
            float height = 1.3f + .7f * Chance(i, 3) + (i == 0 ? .5f : 0);
            Vector3 top = foot + V(.10f * Sin(i * 90), height, .10f * Cos(i * 70));
            m.Drum(foot.X, 0, foot.Z, .14f, .14f, DarkStone, 7, .03f);
            m.Rod(foot, top, .05f, i % 2 == 0 ? Teal : DarkOlive, 6);
            m.Drum(top.X, top.Y + .16f, top.Z, .18f, .10f, Orange, 7, .02f, lean: .08f, closed: true);
            using (m.Glowing(1))
                m.Ball(top + V(0, .08f, 0), .11f, Warm, 7, 4);
        }
    }

    /// <summary>Whisker Point.</summary>
    private static void Cat(MeshBuilder m)
    {
        m.Pebble(V(0, .62f, -.15f), V(.72f, .66f, .85f), Stone * .92f, 2.3f, 11, 6, Stone * 1.05f);
        m.Pebble(V(0, 1.42f, .25f), V(.56f, .48f, .48f), Stone, 2.3f, 11, 6, Stone * 1.08f);
        foreach (int side in BothSides)
        {
            m.Horn(V(side * .34f, 1.72f, .22f), V(.30f, .18f), V(side * .44f, 2.22f, .20f), V(.03f, .03f), Stone, DarkStone);
            m.Pebble(V(side * .24f, 1.48f, .70f), V(.08f, .10f, .04f), Teal, 2, 7, 4);
            m.Pebble(V(side * .30f, .14f, .72f), V(.20f, .15f, .26f), Stone * 1.04f, 2.4f, 8, 4);
            for (int i = 0; i < 3; i++)
                m.Rod(V(side * .22f, 1.30f, .66f), V(side * 1.02f, 1.20f + i * .16f, .78f), .022f, Wood, 4);
        }

        m.Ball(V(0, 1.36f, .74f), .07f, Orange, 6, 4);
        m.Pipe(.13f, Stone * .95f, V(.55f, .20f, -.55f), V(1.15f, .16f, -.20f), V(1.20f, .16f, .50f), V(.85f, .18f, .90f));
    }

    /// <summary>The Paperweight.</summary>
    private static void Paperweight(MeshBuilder m)
    {
        for (int i = 0; i < 4; i++)
        {
            using (m.At(0, i * .06f, 0, i * 9 - 12))
                m.Box(0, 0, 0, 2.5f, .055f, 1.9f, i % 2 == 0 ? Paper : Bone, 0);
        }

        m.Drum(0, .24f, 0, .95f, .20f, Gold, 14, .04f);
        using (m.Glowing(.35f))
            m.Dome(V(0, .42f, 0), .88f, .85f, 12, Teal, LightTeal, Ice * .9f, White);
    }

    /// <summary>Broken Compass.</summary>
    private static void Compass(MeshBuilder m)
    {
        using (m.At(TurnX(-16) * TurnZ(9) * Move(0, .30f, 0)))
        {
            m.Lathe([(1.25f, -.15f), (1.35f, 0), (1.35f, .22f), (1.18f, .26f), (1.12f, .12f), (0, .12f)], 16, Copper, Brass, Brass * 1.1f, Brass, Cream);
            for (int i = 0; i < 4; i++)
            {
                using (m.At(0, .125f, 0, i * 90))
                    m.Triangle(V(-.16f, 0, 0), V(.16f, 0, 0), V(0, 0, -1.0f), i == 0 ? Orange : Teal);
            }

            using (m.At(TurnZ(38) * TurnY(-28) * Move(.30f, .28f, .20f)))
            {
                m.Box(0, 0, -.50f, .16f, .07f, 1.0f, Orange, .01f, closed: true);
                m.Box(0, 0, .50f, .16f, .07f, 1.0f, White, .01f, closed: true);
            }
        }
    }

    /// <summary>Long Goodbye: a suitcase, a hat and a waving figure.</summary>
    private static void Goodbye(MeshBuilder m)
    {
        m.Box(0, 0, 0, 1.70f, 1.05f, .62f, Leather, .08f, Leather * 1.15f);
        foreach (int side in BothSides)
        {
            m.Box(side * .48f, 0, 0, .16f, 1.07f, .66f, Wood, .02f, Plank);
            m.Box(side * .48f, .62f, .33f, .20f, .16f, .05f, Brass, .01f);
        }

        m.Pipe(.06f, Dark, V(-.28f, 1.05f, 0), V(-.24f, 1.26f, 0), V(.24f, 1.26f, 0), V(.28f, 1.05f, 0));
        m.Lathe([(.02f, 1.28f), (.62f, 1.24f), (.64f, 1.30f), (.34f, 1.36f), (.30f, 1.68f), (0, 1.74f)], 12, Teal, Teal, Teal, Orange, Teal);
        m.Rod(V(1.20f, 0, .30f), V(1.20f, 1.70f, .30f), .045f, Wood, 5);
        int from = m.Corners.Count;
        m.Sheet(V(1.20f, 1.18f, .30f), V(1.85f, 1.24f, .38f), V(1.80f, 1.66f, .36f), V(1.20f, 1.68f, .30f), White);
        m.SwayFrom(from, p => p.X - 1.2f);
    }

    /// <summary>Lost Property: mostly umbrellas.</summary>
    private static void LostProperty(MeshBuilder m)
    {
        m.Box(0, 0, -.35f, 2.2f, 1.50f, .62f, Slate, .05f, LightSlate);
        for (int i = 0; i < 6; i++)
        {
            float x = i % 3 * .68f - .68f, y = .12f + i / 3 * .68f;
            m.Box(x, y, -.02f, .58f, .56f, .05f, Gunmetal, 0);
            if (i % 2 == 0)
                FileBox(m, x, y, .02f, .36f, i * 9, i == 2 ? Crimson : Paper);
            else
                m.Pebble(V(x, y + .20f, .06f), V(.20f, .19f, .12f), i == 3 ? Orange : Teal, 2.4f, 7, 4);
        }

        using (m.At(TurnZ(24) * TurnY(-30) * Move(.85f, .10f, .72f)))
        {
            m.Lathe([(.75f, .42f), (.45f, .72f), (0, .86f)], 8, Orange, Cream);
            m.Rod(V(0, -.20f, 0), V(0, .86f, 0), .035f, Wood, 5);
        }
    }

    /// <summary>Fogbank.</summary>
    private static void FogBell(MeshBuilder m)
    {
        m.Drum(0, 0, 0, 1.05f, .24f, DarkStone, 10, .05f, Stone);
        foreach (int side in BothSides)
            m.Rod(V(side * .85f, .2f, 0), V(side * .55f, 2.10f, 0), .11f, Teal, 5);
        m.Rod(V(-.72f, 2.08f, 0), V(.72f, 2.08f, 0), .12f, Orange, 6);
        m.Lathe([(.62f, .78f), (.66f, .86f), (.46f, 1.22f), (.38f, 1.62f), (.20f, 1.88f), (0, 1.92f)], 12, Brass * .8f, Brass, Brass, Brass * 1.1f, Brass * 1.15f);
        m.Ball(V(0, .74f, 0), .13f, Dark, 7, 4);
        m.Blob(V(-1.15f, .30f, .55f), V(.62f, .26f, .48f), Hex(0xB9C4D6), White, 3, .08f, 0);
        m.Blob(V(1.10f, .24f, .70f), V(.50f, .20f, .40f), Hex(0xB9C4D6), White, 6, .08f, 0);
    }

    /// <summary>The Long Table.</summary>
    private static void LongTable(MeshBuilder m)
    {
        m.Box(0, .72f, 0, 3.2f, .10f, .85f, Plank, .02f, Sand, closed: true);
        foreach (int side in BothSides)
            m.Box(side * 1.25f, 0, 0, .16f, .73f, .66f, Wood, .02f);
        m.Box(0, .815f, 0, 3.0f, .012f, .36f, Teal, 0);
        m.Drum(-1.15f, .82f, .05f, .17f, .04f, White, 9, .01f, Cream);
        m.Lathe([(.03f, .82f), (.03f, 1.02f), (.11f, 1.22f), (.09f, 1.22f)], 7, Brass, Brass, Brass * .6f);
        for (int i = 0; i < 5; i++)
        {
            m.Box(i * .62f - 1.24f, .36f, .72f, .36f, .06f, .34f, Plank, .01f, closed: true);
            m.Box(i * .62f - 1.24f, 0, .72f, .09f, .37f, .09f, Wood, 0);
        }
    }

    /// <summary>Small Print.</summary>
    private static void SmallPrint(MeshBuilder m)
    {
        m.Box(0, 0, 0, 2.2f, .10f, 1.8f, Paper, 0, White);
        for (int i = 0; i < 9; i++)
            m.Box(i == 8 ? -.35f : 0, .10f, i * .17f - .68f, i == 8 ? 1.1f : 1.85f, .008f, .05f, Slate, 0);
        m.Lathe([(.66f, .42f), (.80f, .42f), (.80f, .54f), (.66f, .54f), (.66f, .42f)], 14, Gold, Gold, Gold * 1.1f, Gold);
        using (m.Glowing(.30f))
            m.Lathe([(.66f, .47f), (0, .53f)], 12, Ice);
        m.Rod(V(.62f, .47f, .50f), V(1.30f, .30f, 1.10f), .09f, Crimson, 8);
        for (int i = 0; i < 3; i++)
            m.Rod(Around(i * 120, .72f, .10f), Around(i * 120, .72f, .44f), .04f, Gold, 5);
    }

    /// <summary>The Anchorage.</summary>
    private static void Anchor(MeshBuilder m)
    {
        m.Blob(V(0, .05f, 0), V(1.25f, .40f, 1.0f), DarkStone * .7f, Stone, 12, .15f);
        using (m.At(TurnZ(-9) * TurnY(-28) * Move(0, .30f, 0)))
        {
            m.Rod(default, V(0, 2.35f, 0), .16f, Teal, 8);
            m.Box(0, 1.78f, 0, 1.35f, .20f, .20f, Orange, .03f, closed: true);
            m.Lathe([(.10f, 2.35f), (.26f, 2.42f), (.26f, 2.56f), (.10f, 2.62f)], 9, Brass);
            foreach (int side in BothSides)
            {
                m.Rod(V(0, .16f, 0), V(side * .78f, .40f, 0), .17f, Teal, 7);
                m.Rod(V(side * .78f, .40f, 0), V(side * 1.02f, 1.05f, 0), .17f, LightTeal, 7, .03f);
            }
        }

        Chain(m, V(.40f, 2.55f, .25f), V(1.75f, .08f, .95f), .26f, Steel * .8f);
    }
}
