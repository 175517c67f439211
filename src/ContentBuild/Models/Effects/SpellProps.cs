using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>The things that spells put on the battlefield. They are oversized and simple, so that one look tells the spell.</summary>
internal sealed class SpellProps : IModelSource
{
    private static readonly Vector3 s_Soup = Hex(0xE8461E);

    public IEnumerable<ModelRecipe> Models =>
    [
        Prop("Soup", 1.2f, Soup),
        Prop("Ladle", 0, Ladle),
        Prop("Lamp", 2.4f, Lamp),
        Prop("Crate", 1.2f, Crate),
        Prop("Bell", 0, Bell),
        Prop("Accordion", 0, Accordion),
        Prop("Pinwheel", 0, Cast.IronvaleSpells.Pinwheel),
        Prop("HatStand", 2, HatStand),
        Prop("Notice", 0, Notice),
        Prop("Clipboard", 0, Clipboard),
        Prop("Stamp", 1.2f, Stamp),
        Prop("Stars", 0, Stars),
        Prop("Blade", 0, Blade),
        Prop("Cable", 0, Cable),
        Prop("Telephone", 1.2f, Telephone),
        Prop("Bill", 0, Bill),
        Prop("Cup", 0, Cup),
        Prop("Anchor", 0, Anchor),
        Prop("Rivet", 0, Rivet),
        Prop("Till", 1.4f, Till),
        Prop("Magnet", 0, Magnet),
    ];

    private static ModelRecipe Prop(string name, float paintHeight, Action<MeshBuilder> build) => new("Prop_" + name, m =>
    {
        m.PaintHeight = paintHeight;
        build(m);
    });

    /// <summary>An open pot, full to the brim, and bowls for everybody.</summary>
    private static void Soup(MeshBuilder m)
    {
        m.Lathe([(.60f, 0), (.84f, .20f), (.86f, .72f), (.78f, .94f), (.90f, 1), (.90f, 1.1f), (.74f, 1.1f), (.72f, .96f)], 12,
            Dark, Copper * .9f, Copper, Brass, Brass, Brass * 1.2f, Copper * .5f);
        using (m.Glowing(.35f))
            m.Prism(m.Polygon(12, .74f), .9f, 1, 0, s_Soup);
        for (int i = 0; i < 7; i++)
            m.Sheet(Cream(i, .0f), Cream(i, .07f), Cream(i + 1, .07f), Cream(i + 1, .0f), White);
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(-.5f, .1f), (.36f, .42f)])
            m.Box(x, .99f, z, .2f, .04f, .09f, Hex(0x7FB42C), 0);
        foreach (int side in BothSides)
            m.Box(side * .98f, .72f, 0, .2f, .12f, .44f, Dark, 0);
        for (int i = 0; i < 4; i++)
        {
            using (m.At(Around(i * 90 + 35, 1.5f), size: 1.4f))
            {
                m.Lathe([(.12f, 0), (.27f, .2f), (.21f, .19f)], 7, LightTeal, White);
                using (m.Glowing(.3f))
                    m.Prism(m.Polygon(6, .22f), .1f, .17f, 0, s_Soup);
            }
        }

        static Vector3 Cream(int step, float width) => Around(step * 50, .14f + step * .05f + width, 1.01f);
    }

    /// <summary>It leans out of the middle of the pot, and stirs when it is turned.</summary>
    private static void Ladle(MeshBuilder m)
    {
        m.Rod(V(.26f, .9f, 0), V(.95f, 2, 0), .075f, Plank * 1.1f, 5, bevel: 0);
        m.Ball(V(.97f, 2.04f, 0), .14f, Teal, 6, 4);
    }

    /// <summary>A harbour light on a post; its beams are drawn by the effect, from the height of 2.1 m.</summary>
    private static void Lamp(MeshBuilder m)
    {
        m.Drum(0, 0, 0, .5f, .2f, Stone, 8, .05f);
        m.Drum(0, .2f, 0, .2f, 1.5f, Cream, 7, 0, lean: .05f);
        m.Drum(0, .8f, 0, .2f, .4f, Orange, 7, 0);
        m.Drum(0, 1.68f, 0, .42f, .12f, Teal, 8, 0, closed: true);
        using (m.Glowing(.9f))
            m.Drum(0, 1.8f, 0, .27f, .55f, Hex(0xFFE08A), 7, 0);
        m.Dome(V(0, 2.32f, 0), .44f, .32f, 8, Orange, Orange);
        m.Ball(V(0, 2.7f, 0), .08f, Brass, 6, 4);
    }

    /// <summary>Planks with a label, below an umbrella that is no help.</summary>
    private static void Crate(MeshBuilder m)
    {
        m.Box(0, .04f, 0, 1.04f, .94f, 1.04f, Plank * 1.1f, 0, closed: true);
        foreach (int x in BothSides)
        {
            foreach (int z in BothSides)
                m.Box(x * .48f, 0, z * .48f, .18f, 1.04f, .18f, Wood * .8f, 0, closed: true);
            m.Box(0, .90f, x * .48f, .8f, .14f, .18f, Wood * .8f, 0);
            m.Box(x * .48f, .90f, 0, .18f, .14f, .8f, Wood * .8f, 0);
            m.Box(0, .28f, x * .525f, .56f, .40f, .02f, Orange, 0);
            m.Box(x * .525f, .28f, 0, .02f, .40f, .56f, Orange, 0);
        }

        m.Rod(V(0, 1, 0), V(0, 1.95f, 0), .035f, Dark, 4, bevel: 0);
        for (int i = 0; i < 8; i++)
            m.Sheet(V(0, 2.02f, 0), V(0, 2.02f, 0), Around(i * 45 + 45, .86f, 1.62f), Around(i * 45, .86f, 1.62f), i % 2 == 0 ? Teal : Cream);
    }

    /// <summary>A ship's bell that hangs from the origin.</summary>
    private static void Bell(MeshBuilder m)
    {
        m.Lathe([(.40f, -.78f), (.44f, -.72f), (.30f, -.46f), (.24f, -.16f), (.12f, -.02f), (0, 0)], 10, Brass * .7f, Brass * 1.15f, Brass, Brass * 1.1f,
            Brass * 1.2f);
        m.Ball(V(0, -.88f, 0), .15f, Orange, 6, 4);
        m.Drum(0, -.8f, 0, .47f, .12f, Dark, 10, 0, closed: true);
        m.Rod(V(-.36f, .05f, 0), V(.36f, .05f, 0), .09f, Orange, 5, bevel: 0);
    }

    private static void Accordion(MeshBuilder m)
    {
        for (int i = -3; i <= 3; i++)
        {
            using (m.At(TurnZ(i * -9) * Move(i * .14f, i * i * -.02f, 0)))
                m.Box(0, -.30f, 0, .12f, i % 2 == 0 ? .66f : .54f, .36f, i % 2 == 0 ? Cream : Crimson * 1.3f, 0);
        }

        foreach (int side in BothSides)
        {
            using (m.At(TurnZ(side * -34) * Move(side * .62f, -.24f, 0)))
            {
                m.Box(0, -.38f, 0, .24f, .8f, .46f, DarkTeal, 0, Teal);
                for (int i = 0; i < 4; i++)
                    m.Box(side * .03f, -.30f + i * .17f, .23f, .15f, .10f, .05f, i % 2 == 0 ? White : Gunmetal, 0);
            }
        }
    }

    /// <summary>Three oilskin hats on one post wait for heads.</summary>
    private static void HatStand(MeshBuilder m)
    {
        m.Drum(0, 0, 0, .34f, .12f, Wood * .8f, 7, 0);
        m.Rod(V(0, 0, 0), V(0, 1.9f, 0), .07f, Plank, 5, bevel: 0);
        m.Box(0, 1.1f, .08f, .9f, .42f, .05f, Teal, 0, closed: true);
        m.Box(0, 1.24f, .11f, .66f, .14f, .02f, Cream, 0);
        foreach ((float x, float y, float lean) in (ReadOnlySpan<(float, float, float)>)[(-.4f, 1.58f, 24), (.4f, 1.66f, -24), (0, 1.9f, 6)])
        {
            using (m.At(TurnZ(lean) * Move(x, y, 0)))
                m.Lathe([(.02f, -.04f), (.38f, -.02f), (.20f, .07f), (.15f, .24f), (0, .28f)], 8, Oilskin * .7f, Oilskin * .9f, Dark, Oilskin * 1.1f);
        }
    }

    /// <summary>A sheet with a letterhead and lines of text; its ends curl towards the reader and are shaded.</summary>
    private static void Notice(MeshBuilder m)
    {
        const float WIDTH = .95f, MARGIN = .7f;
        ReadOnlySpan<(float Height, float Depth, float Light)> folds =
            [(1.3f, .3f, 0), (1.12f, .1f, .78f), (.8f, 0, .95f), (-.6f, 0, 1.04f), (-.95f, .1f, .9f), (-1.18f, .3f, .74f), (-1.24f, .52f, .58f)];
        for (int i = 1; i < folds.Length; i++)
        {
            (float top, float back, _) = folds[i - 1];
            (float foot, float front, float light) = folds[i];
            m.Sheet(V(-WIDTH, foot, front), V(WIDTH, foot, front), V(WIDTH, top, back), V(-WIDTH, top, back), Paper * light, Bone * .8f);
        }

        Line(.5f, .2f, MARGIN, Crimson * 1.2f);
        for (int i = 0; i < 6; i++)
            Line(.3f - i * .16f, .05f, i % 3 == 2 ? .1f : MARGIN, LightSlate);

        void Line(float y, float height, float end, Vector3 color) =>
            m.Sheet(V(-MARGIN, y, .015f), V(end, y, .015f), V(end, y + height, .015f), V(-MARGIN, y + height, .015f), color);
    }

    /// <summary>A form with boxes to tick, and a pencil that waits.</summary>
    private static void Clipboard(MeshBuilder m)
    {
        m.Box(0, 0, -.05f, 1.3f, 1.7f, .1f, Wood * 1.1f, .04f, Plank, closed: true);
        m.Box(0, .08f, .05f, 1.1f, 1.42f, .03f, Paper * 1.05f, 0, closed: true);
        m.Box(0, 1.46f, .08f, .6f, .22f, .12f, Gold, .03f, closed: true);
        m.Box(0, 1.2f, .08f, .9f, .14f, .02f, Crimson * 1.3f, 0);
        for (int i = 0; i < 3; i++)
        {
            m.Box(-.36f, .9f - i * .32f, .08f, .18f, .18f, .02f, Slate, 0);
            m.Box(.12f, .95f - i * .32f, .08f, .6f, .08f, .02f, LightSlate, 0);
        }

        m.Rod(V(.2f, .2f, .16f), V(.72f, .9f, .16f), .07f, Oilskin, 6, bevel: 0);
        m.Rod(V(.2f, .2f, .16f), V(.1f, .07f, .16f), .07f, Gunmetal, 6, 0, 0);
    }

    /// <summary>A rubber stamp that stands on its pad.</summary>
    private static void Stamp(MeshBuilder m)
    {
        m.Box(0, 0, 0, 1.06f, .12f, .82f, Hex(0xD8404E), 0, closed: true);
        m.Box(0, .12f, 0, 1.1f, .28f, .86f, Slate, .05f, LightSlate);
        m.Lathe([(.28f, .4f), (.17f, .54f), (.14f, .82f), (.30f, 1.06f), (.30f, 1.24f), (0, 1.42f)], 8, Wood, Wood * 1.1f, Copper, Copper, Copper * 1.15f);
    }

    /// <summary>A review on a wooden notice board with a roof: one star out of five, and two lines of complaint.</summary>
    private static void Stars(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            m.Rod(V(side * 1.05f, -.3f, -.16f), V(side * 1.05f, 2.05f, -.16f), .11f, Wood, 6);
            m.Blob(V(side * 1.05f, 0, -.14f), V(.3f, .14f, .26f), Wood * .5f, Wood * .8f, side + 4, .15f, 0);
        }

        using MeshBuilder.Scope board = m.At(TurnX(-28) * Move(0, 1.85f, 0));
        m.Box(0, -1.05f, -.06f, 2.7f, 1.75f, .08f, Wood, 0, closed: true);
        m.Box(0, -.92f, -.03f, 2.4f, 1.5f, .07f, Hex(0xFFF3D6), 0);
        foreach (int side in BothSides)
            m.Rod(V(side * 1.6f, .62f, .04f), V(0, 1.2f, .04f), .14f, Crimson * 1.15f, 4);
        for (int i = 0; i < 5; i++)
        {
            using (m.Glowing(i == 0 ? .3f : 0))
                StatusMarks.Star(m, V(i * .44f - .88f, .16f, .06f), i == 0 ? .3f : .2f, i == 0 ? Hex(0xF09A10) : Hex(0xA08C74));
        }

        foreach (int line in new[] { 0, 1 })
            m.Box(line * -.2f, -.42f - line * .3f, .04f, 1.9f - line * .4f, .12f, .02f, Hex(0x7A5A48), 0);
    }

    /// <summary>One half of a pair of scissors, with its pivot at the origin and its point upwards.</summary>
    private static void Blade(MeshBuilder m)
    {
        m.Sheet(V(-.15f, -.24f, 0), V(.15f, -.24f, 0), V(.17f, .2f, 0), V(-.17f, .2f, 0), Slate);
        m.Sheet(V(-.17f, .2f, 0), V(.17f, .2f, 0), V(.06f, 1.35f, 0), V(-.02f, 1.35f, 0), Steel * .8f);
        m.Sheet(V(-.17f, .2f, .01f), V(-.05f, .2f, .01f), V(0, 1.35f, .01f), V(-.02f, 1.35f, .01f), White, Steel);
        for (int i = 0; i < 8; i++)
        {
            Vector3 from = V(Cos(i * 45) * .24f, Sin(i * 45) * .30f - .56f, 0), to = V(Cos(i * 45 + 45) * .24f, Sin(i * 45 + 45) * .30f - .56f, 0);
            m.Rod(from, to, .075f, Crimson * 1.4f, 4, bevel: 0);
        }
    }

    /// <summary>Half of a cut cable, fastened at the origin.</summary>
    private static void Cable(MeshBuilder m)
    {
        m.Rod(V(0, 0, 0), V(1.5f, 0, 0), .085f, Gunmetal, 5, bevel: 0);
        using (m.Glowing(.8f))
            m.Rod(V(1.5f, 0, 0), V(1.62f, 0, 0), .05f, Ice, 4, bevel: 0);
    }

    /// <summary>It rings, and nobody picks up.</summary>
    private static void Telephone(MeshBuilder m)
    {
        Vector3 body = Crimson * 1.5f;
        m.Prism([V(-.72f, -.5f), V(.72f, -.5f), V(.72f, .5f), V(-.72f, .5f)], 0, .62f, .06f, body, body * 1.15f, lean: .28f, closed: true);
        using (m.At(TurnX(58) * Move(0, .42f, .44f)))
        {
            m.Drum(0, 0, 0, .36f, .08f, Paper, 14, 0, closed: true);
            for (int i = 0; i < 9; i++)
                m.Drum(Cos(i * 36 + 20) * .25f, .08f, Sin(i * 36 + 20) * .25f, .06f, .02f, Gunmetal, 6, 0, closed: true);
            m.Drum(0, .08f, 0, .12f, .04f, Gold, 8, 0, closed: true);
        }

        foreach (int side in BothSides)
        {
            m.Rod(V(side * .3f, .58f, -.1f), V(side * .34f, .82f, -.1f), .09f, Gold, 6, bevel: 0);
            m.Rod(V(side * .74f, .98f, -.1f), V(side * .8f, .68f, -.1f), .24f, Gunmetal, 9, bevel: .03f);
        }

        m.Rod(V(-.76f, .98f, -.1f), V(.76f, .98f, -.1f), .13f, body * 1.1f, 8, bevel: 0);
    }

    /// <summary>Coffee to take away.</summary>
    private static void Cup(MeshBuilder m)
    {
        m.Lathe([(.20f, -.4f), (.25f, -.12f), (.28f, .12f), (.31f, .3f)], 7, Paper, Crimson * 1.3f, Paper);
        m.Drum(0, .3f, 0, .34f, .1f, Gunmetal, 7, 0, closed: true);
    }

    /// <summary>An old till with its drawer open, so full that coins lie on top of each other.</summary>
    private static void Till(MeshBuilder m)
    {
        m.Box(0, 0, -.1f, 1.5f, .34f, 1, Wood * .8f, .04f, Plank, closed: true);
        m.Box(0, .34f, -.2f, 1.36f, .5f, .76f, Crimson * 1.25f, .05f, Crimson * 1.5f, closed: true);
        m.Box(0, .84f, -.34f, 1.2f, .34f, .44f, Crimson * 1.25f, .05f, Crimson * 1.5f, closed: true);
        m.Box(0, 1.18f, -.34f, 1.3f, .1f, .5f, Gold * .9f, .02f, closed: true);
        using (m.At(TurnX(90) * Move(0, 1.78f, -.4f)))
        {
            m.Drum(0, 0, 0, .52f, .14f, Hex(0xC07810), 16, 0, Hex(0xF0B028), closed: true);
            m.Drum(0, .14f, 0, .38f, .03f, Hex(0xFFD050), 14, 0, closed: true);
            m.Box(0, .16f, 0, .13f, .03f, .44f, Hex(0xA86008), 0, closed: true);
        }

        using (m.At(TurnX(38) * Move(0, .8f, .12f)))
        {
            for (int key = 0; key < 12; key++)
                m.Drum(key % 4 * .28f - .42f, 0, key / 4 * .19f - .16f, .1f, .1f, key % 4 == 3 ? Oilskin : Bone, 7, 0, closed: true);
        }

        m.Box(0, .04f, .62f, 1.3f, .26f, .6f, Wood * .7f, 0, Dark, closed: true);
        m.Box(0, 0, .94f, 1.46f, .3f, .08f, Wood, .02f, Wood * 1.2f, closed: true);
        for (int coin = 0; coin < 9; coin++)
        {
            int row = coin / 5;
            m.Drum(coin % 5 * .25f - .5f, .26f + row * .06f, .55f + row * .18f, .14f, .08f, Hex(coin % 2 == 0 ? 0xE8A020 : 0xC88010), 9, 0, closed: true);
        }
        m.Rod(V(.76f, .5f, -.2f), V(.98f, .95f, 0), .05f, Steel, 5, bevel: 0);
        m.Ball(V(.98f, 1, .02f), .12f, Oilskin, 8, 5);
    }

    /// <summary>It stands on its bend, and its white poles point upwards.</summary>
    private static void Magnet(MeshBuilder m)
    {
        const int PIECES = 10;
        const float RADIUS = .46f, THICKNESS = .2f;
        Vector3 red = Hex(0xE03040);
        for (int i = 0; i < PIECES; i++)
            m.Rod(On(i), On(i + 1), THICKNESS, i % 2 == 0 ? red : red * .94f, 8, bevel: 0);
        foreach (int side in BothSides)
        {
            m.Rod(V(side * RADIUS, .66f, 0), V(side * RADIUS, 1.12f, 0), THICKNESS, red, 8, bevel: 0);
            m.Rod(V(side * RADIUS, 1.12f, 0), V(side * RADIUS, 1.5f, 0), THICKNESS * 1.04f, Hex(0xF0F2F8), 8, bevel: .02f);
        }

        static Vector3 On(int piece) => V(Cos(180 + piece * 180f / PIECES) * RADIUS, .66f + Sin(180 + piece * 180f / PIECES) * RADIUS, 0);
    }

    /// <summary>It flies along +z, arms first.</summary>
    private static void Anchor(MeshBuilder m)
    {
        m.Rod(V(0, 0, -.62f), V(0, 0, .5f), .09f, Steel, 5, bevel: 0);
        m.Rod(V(-.34f, 0, -.42f), V(.34f, 0, -.42f), .07f, Wood, 5, bevel: 0);
        m.Ball(V(0, 0, -.7f), .14f, Orange, 6, 4);
        foreach (int side in BothSides)
        {
            m.Rod(V(0, 0, .5f), V(side * .36f, 0, .34f), .09f, Steel, 5, bevel: 0);
            m.Rod(V(side * .36f, 0, .34f), V(side * .54f, 0, -.02f), .15f, Steel * 1.15f, 4, .02f, 0);
        }
    }

    /// <summary>Red hot, head first.</summary>
    private static void Rivet(MeshBuilder m)
    {
        using (m.Glowing(.5f))
        {
            m.Rod(V(0, 0, -.5f), V(0, 0, .05f), .13f, Hex(0xFF8A2E), 5, bevel: 0);
            m.Rod(V(0, 0, .05f), V(0, 0, .28f), .28f, Hex(0xFFD070), 7, .12f, 0);
        }
    }

    /// <summary>A till roll that hangs from the origin, with the total in red.</summary>
    private static void Bill(MeshBuilder m)
    {
        m.Rod(V(-.46f, 0, 0), V(.46f, 0, 0), .13f, Slate, 6, bevel: 0);
        m.Sheet(V(-.38f, -2.9f, 0), V(.38f, -2.9f, 0), V(.38f, 0, 0), V(-.38f, 0, 0), Paper * 1.05f, Bone);
        for (int i = 0; i < 8; i++)
        {
            bool total = i == 7;
            float y = -.34f - i * .31f, height = total ? .2f : .09f;
            m.Sheet(V(-.28f, y - height, .02f), V(total ? .28f : .02f, y - height, .02f), V(total ? .28f : .02f, y, .02f), V(-.28f, y, .02f),
                total ? Crimson * 1.3f : LightSlate);
            if (!total)
                m.Sheet(V(.12f, y - height, .02f), V(.28f, y - height, .02f), V(.28f, y, .02f), V(.12f, y, .02f), DarkSlate);
        }
    }
}
