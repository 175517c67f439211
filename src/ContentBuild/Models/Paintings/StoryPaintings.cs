using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Paintings;

/// <summary>One painting for each line of the story that the first start tells. What matters is above the middle, clear of the text.</summary>
internal static class StoryPaintings
{
    private const float WATER = -1.3f;

    /// <summary>How far in front the ribbon is that closes off the sale: at the podium's edge, clear of wide coats.</summary>
    private const float RIBBON = .84f;

    /// <summary>The width of the stage for the sale, for a few people and for a whole company.</summary>
    private const float STAGE = 6.6f, WIDE_STAGE = 9;

    private static readonly Vector3 s_Grass = Hex(0x7B9A4B), s_Crest = Hex(0x8FB4CC);

    public static IEnumerable<Painting> All =>
    [
        new("Story_Chains", PaintingFormat.Story, Islands, 0xFFFFE2A8, 0xFF4FA3B4) { Sea = 0xFF2A8FA0 },
        new("Story_Winch", PaintingFormat.Story, Winch, 0xFFFFD894, 0xFF3C8C94,
            new("Hero_Grannik", -2.1f, .9f, 150, 2.1f), new("Troop_Deckhand", 1.9f, 1, 215, 1.6f), new("Troop_Bosun", 3, .6f, 225, 1.6f)) { Sea = 0xFF2A8FA0 },
        new("Story_Soup", PaintingFormat.Story, Supper, 0xFFE08A5A, 0xFF2A2450,
            new("Hero_Grannik", -2.2f, .2f, 130, 2.1f), new("Hero_Ottoline", -1, -1.2f, 165, 1.8f), new("Hero_Plumb", 1.1f, -1.2f, 195, 1.8f),
            new("Hero_Wenna", 2.2f, .2f, 230, 1.9f)) { Sea = 0xFF2C4F78 },
        new("Story_Skarn", PaintingFormat.Story, Sale, 0xFFD8647A, 0xFF2A2148,
            new("Hero_Vessaline", 0, .25f, 180, 2.3f), new("Troop_SkarnTrooper", -2.2f, .1f, 165, 1.6f), new("Troop_SkarnTrooper", 2.2f, .1f, 195, 1.6f))
            {
                Sea = 0xFF34507A,
            },
        new("Crew_Brask", PaintingFormat.Crew, Winch, 0xFFFFD894, 0xFF3C8C94,
            new("Hero_Grannik", 0, 1.1f, 188, 1.95f), new("Troop_Bosun", -1.28f, .9f, 160, 1.6f), new("Troop_Deckhand", 1.35f, .9f, 200, 1.6f))
            {
                Sea = 0xFF2A8FA0,
            },
        new("Crew_Skarn", PaintingFormat.Crew, SaleStage, 0xFFD8647A, 0xFF2A2148,
            new("Hero_Vessaline", 0, .25f, 180, 2.15f), new("Troop_SkarnTrooper", -1.4f, .1f, 165, 1.65f),
            new("Troop_Warrantor", 1.4f, .1f, 200, 1.65f))
            {
                Sea = 0xFF34507A,
            },
        new("Company_Brask", PaintingFormat.Company, Supper, 0xFFFFB870, 0xFF2F4C78,
            new("Hero_Grannik", -.75f, -1.2f, 168, 2.1f), new("Hero_Ottoline", .85f, -1.2f, 192, 1.85f), new("Hero_Plumb", -2.05f, -.5f, 150, 1.95f),
            new("Hero_Wenna", 2.05f, -.5f, 212, 1.95f), new("Troop_Deckhand", -3.2f, .3f, 140, 1.65f), new("Troop_Bosun", 3.2f, .3f, 222, 1.65f))
            {
                Sea = 0xFF2C6F88,
            },
        new("Company_Skarn", PaintingFormat.Company, WideSale, 0xFFD8647A, 0xFF2A2148,
            new("Hero_Vessaline", -.12f, .25f, 180, 2.1f), new("Hero_Adjuster", -1.25f, .2f, 168, 1.75f), new("Hero_Interlude", 1.2f, .2f, 192, 1.75f),
            new("Hero_Bailiff", -2.25f, 0, 160, 1.78f), new("Troop_Warrantor", 2.25f, 0, 200, 1.65f), new("Troop_Stapler", 3.15f, -.3f, 208, 1.65f),
            new("Troop_SkarnTrooper", -3.4f, -.2f, 152, 1.65f))
            {
                Sea = 0xFF34507A,
            },
        new("Podium_Brask", PaintingFormat.Podium, IronvalePodium, 0xFFFFE2A0, 0xFF2A7C9C,
            new("Hero_Grannik", 0, .1f, 196, 2.1f, 1), new("Hero_Ottoline", -1.2f, .2f, 165, 1.85f, .62f),
            new("Troop_Deckhand", 1.2f, .2f, 198, 1.7f, .36f))
            {
                Sea = 0xFF2A8FA0,
            },
        new("Podium_Skarn", PaintingFormat.Podium, SkarnPodium, 0xFFF08A94, 0xFF3A2A5C,
            new("Hero_Vessaline", 0, .1f, 180, 2.35f, 1), new("Hero_Interlude", -1.12f, .2f, 165, 1.72f, .62f),
            new("Troop_SkarnTrooper", 1.12f, .2f, 198, 1.7f, .36f))
            {
                Sea = 0xFF34507A,
            },
    ];

    /// <summary>The crests of small waves.</summary>
    internal static void Waves(MeshBuilder m)
    {
        m.PaintHeight = 0;
        for (int i = 0; i < 44; i++)
        {
            float far = 2 + Chance(i, 2) * 20;
            m.Blob(V((Chance(i, 1) - .5f) * (11 + far), WATER, 2 - far), V(.12f + Chance(i, 3) * .22f, .02f, .06f), s_Crest * .85f, s_Crest, i);
        }
    }

    private static void Islands(MeshBuilder m)
    {
        Waves(m);
        Isle(m, V(0, .8f, -1.4f), 1.2f, 1);
        Isle(m, V(-3.3f, .7f, -2.6f), 1, 2);
        Isle(m, V(3.4f, .9f, -3), 1.05f, 3);
        Isle(m, V(-6.3f, 1.5f, -8), 1.1f, 4);
        Isle(m, V(1.6f, 2, -9), .9f, 5);
        Isle(m, V(7, 1.6f, -9), 1.1f, 6);
        Isle(m, V(-2.4f, 2.3f, -11), .9f, 7);
    }

    /// <summary>A lump of rock with a meadow and a hut, on a chain that leads up out of the picture.</summary>
    internal static void Isle(MeshBuilder m, Vector3 place, float size, int seed)
    {
        using (m.At(place, seed * 40, size))
        {
            m.Lathe([(0, -1.25f), (.3f, -1), (.62f, -.55f), (1, -.12f), (1.04f, 0), (.9f, .06f), (0, .07f)], 11,
                DarkStone * .7f, DarkStone * .8f, DarkStone, Wood, s_Grass, s_Grass * 1.12f);
            for (int i = 0; i < 5; i++)
            {
                Vector3 foot = Around(i * 72 + seed * 25, .68f, .05f);
                m.Rod(foot, foot + V(0, .2f, 0), .03f, Wood, 5);
                m.Blob(foot + V(0, .32f, 0), V(.16f, .2f, .16f), s_Grass * .6f, s_Grass * 1.2f, seed * 9 + i);
            }

            RoundHut(m, -.28f, .16f, .26f, .3f, seed % 2 == 0 ? Teal : Orange, seed % 2 == 0 ? Orange : Teal);
            m.Drum(.3f, .04f, 0, .14f, .1f, Dark, 8, .02f);
            Chain(m, V(.3f, .1f, 0), V(.3f, 5, 0), .24f, Steel);
        }
    }

    private static void Winch(MeshBuilder m)
    {
        Waves(m);
        Isle(m, V(-5.6f, 1.1f, -7), 1, 2);
        Isle(m, V(5.4f, 1.4f, -7), 1, 5);
        m.Drum(0, -.55f, -.2f, 4.1f, .55f, Plank, 24, .08f, Sand);
        m.Drum(0, -1.3f, -.2f, 3.7f, .8f, DarkStone, 24, .1f);
        foreach (int side in BothSides)
        {
            m.Rod(V(side * .9f, 0, -.9f), V(side * .25f, 1.5f, -.9f), .11f, Wood, 8);
            m.Rod(V(side * .9f, 0, -2), V(side * .25f, 1.5f, -2), .11f, Wood, 8);
        }

        m.Rod(V(0, 1.4f, -2.2f), V(0, 1.4f, -.4f), .42f, Copper, 14);
        Chain(m, V(-.42f, 1.4f, -1.5f), V(-5.4f, 6, -5), .3f, Steel);
        Chain(m, V(.42f, 1.4f, -1.5f), V(5.6f, 6, -5), .3f, Steel);
        using (m.At(TurnZ(9) * Move(0, 1.4f, -.3f)))
            HandWheel(m, 1, .09f, 8, Orange, Cream, Brass);
        Cask(m, -3.3f, 0, -.9f, Teal, 1.5f);
        Crate(m, 3.3f, 0, -1.2f, .6f, 20, Wood);
    }

    private static void IronvalePodium(MeshBuilder m)
    {
        Waves(m);
        m.Drum(0, -.4f, -.1f, 2.6f, .4f, Plank, 28, .06f, Sand);
        m.Drum(0, -1.4f, -.1f, 2.3f, 1, DarkStone, 24, .1f);
        Steps(m);
        foreach (int side in BothSides)
            m.Rod(V(side * 1.75f, 0, -1.1f), V(side * 1.75f, 4.6f, -1.1f), .07f, Wood, 8);
        using (m.At(0, 3.75f, -1.2f))
            HandWheel(m, .95f, .09f, 8, Orange, Cream, Brass);
        Pennants(m, Orange, Teal);
    }

    private static void SkarnPodium(MeshBuilder m)
    {
        Waves(m);
        m.Box(0, -.4f, -.1f, 4.6f, .4f, 2.4f, DarkSlate, .05f, LightSlate);
        m.Box(0, -1.4f, -.1f, 4.2f, 1, 2, Slate, .05f);
        for (int i = 0; i < 5; i++)
            Chevron(m, i * .7f - 1.4f, -.2f, 1.11f, .2f, Crimson * 1.4f);
        Steps(m);
        foreach (int side in BothSides)
            m.Rod(V(side * 1.35f, 0, -1.1f), V(side * 1.35f, 4.3f, -1.1f), .03f, LightSlate, 5);
        m.Sheet(V(-1.35f, 2.5f, -1.1f), V(1.35f, 2.5f, -1.1f), V(1.35f, 4.3f, -1.1f), V(-1.35f, 4.3f, -1.1f), Crimson);
        Chevron(m, 0, 3.2f, -1.06f, .85f, Bone);
        Pennants(m, Crimson * 1.4f, Paper);
    }

    /// <summary>Gold in the middle, silver on the left and bronze on the right.</summary>
    private static void Steps(MeshBuilder m)
    {
        m.Box(0, 0, .1f, 1.12f, 1, .95f, Hex(0xE0A028), .04f, Hex(0xFFD264));
        m.Box(-1.12f, 0, .15f, 1.12f, .62f, .9f, Hex(0x93A7B5), .04f, Hex(0xD6E4EC));
        m.Box(1.12f, 0, .15f, 1.12f, .36f, .9f, Hex(0xA9683A), .04f, Hex(0xDB9A62));
    }

    private static void Pennants(MeshBuilder m, Vector3 first, Vector3 second)
    {
        // The string runs on beyond the picture's edges.
        m.Pipe(.014f, Rope, [.. Enumerable.Range(-7, 15).Select(static i => HangAt(i * .35f))]);
        for (int i = 0; i < 11; i++)
        {
            Vector3 top = HangAt((i - 5) * .35f);
            m.Sheet(top - V(.15f, 0, 0), top + V(.15f, 0, 0), top + V(.01f, -.34f, 0), top + V(-.01f, -.34f, 0), i % 2 == 0 ? first : second);
        }

        static Vector3 HangAt(float x) => V(x, 3.95f + (x * x * .22f), -.9f);
    }

    private static void Supper(MeshBuilder m)
    {
        Waves(m);
        m.Drum(0, -.5f, -.2f, 4.4f, .5f, Plank * .8f, 28, .08f, Plank);
        m.Drum(0, -1.3f, -.2f, 3.9f, .8f, DarkStone * .8f, 24, .1f);
        m.Drum(0, 0, .2f, .35f, .55f, Wood, 10);
        m.Drum(0, .55f, .2f, 1.45f, .1f, Wood, 24, .03f, Plank);
        m.Lathe([(.3f, .65f), (.46f, .8f), (.48f, 1.05f), (.42f, 1.2f), (.38f, 1.18f), (0, 1.16f)], 16, Copper * .8f, Copper, Copper * 1.1f, Brass, Oilskin);
        for (int i = 0; i < 4; i++)
        {
            Vector3 bowl = Around(i * 70 - 15, 1.05f, .65f) * V(1, 1, .8f) + V(0, 0, .2f);
            using (m.At(bowl))
                m.Lathe([(.09f, 0), (.2f, .1f), (.17f, .09f), (0, .08f)], 12, i % 2 == 0 ? Teal : Cream, Cream, Oilskin);
        }

        // The ladle stands clear of the faces behind the pot.
        m.Rod(V(.06f, 1.1f, .2f), V(-.06f, 1.5f, .2f), .035f, Wood, 6);
        m.Ball(V(-.06f, 1.5f, .2f), .055f, Brass);
        Lanterns(m);
    }

    private static void Lanterns(MeshBuilder m)
    {
        foreach (int side in BothSides)
            m.Rod(V(side * 3.9f, 0, -1.6f), V(side * 4, 2.9f, -1.6f), .06f, Wood, 6);
        Vector3[] line = [.. Enumerable.Range(0, 9).Select(i => V(i - 4, 2.1f + (i - 4) * (i - 4) * .05f, -1.6f))];
        m.Pipe(.02f, Dark, line);
        using (m.Glowing(1))
        {
            foreach (Vector3 hook in line)
                m.Pebble(hook - V(0, .18f, 0), V(.12f, .15f, .12f), Warm, 2.4f);
        }
    }

    private static void Sale(MeshBuilder m) => Sale(m, STAGE);

    /// <summary>With room for a whole company.</summary>
    private static void WideSale(MeshBuilder m) => Sale(m, WIDE_STAGE);

    private static void Sale(MeshBuilder m, float width)
    {
        SaleStage(m, width);
        foreach (int side in BothSides)
        {
            m.Rod(V(side * 2.9f, 0, RIBBON), V(side * 2.9f, .75f, RIBBON), .07f, Gold, 8);
            m.Ball(V(side * 2.9f, .8f, RIBBON), .11f, Gold);
        }

        m.Sheet(V(-2.9f, .5f, RIBBON), V(2.9f, .5f, RIBBON), V(2.9f, .66f, RIBBON), V(-2.9f, .66f, RIBBON), Crimson * 1.4f);
    }

    internal static void SaleStage(MeshBuilder m) => SaleStage(m, STAGE);

    private static void SaleStage(MeshBuilder m, float width)
    {
        Waves(m);
        m.Box(0, -.9f, -.2f, width + .6f, .5f, 2.6f, DarkSlate, .05f, Slate);
        m.Box(0, -.42f, -.2f, width, .42f, 2.2f, Slate, .05f, LightSlate);
        using (m.Glowing())
            m.Box(0, -.47f, -.2f, width + .2f, .06f, 2.4f, Ice, 0);
        foreach (int side in BothSides)
            Banner(m, V(side * 3, 0, -.9f), 2.5f);
        for (int i = 0; i < 9; i++)
            Marker(m, V(i % 3 * 5.2f - 5.2f + i / 3 * .8f, WATER, -4 - i / 3 * 2.6f));
    }

    /// <summary>A buoy that marks a bought piece of sea.</summary>
    private static void Marker(MeshBuilder m, Vector3 place)
    {
        using (m.At(place))
        {
            m.Drum(0, 0, 0, .4f, .25f, Crimson, 10);
            m.Rod(V(0, .2f, 0), V(0, 1.3f, 0), .05f, LightSlate, 6);
            m.Box(0, 1, 0, .8f, .55f, .06f, Paper, .02f);
            Chevron(m, 0, 1.25f, .05f, .24f, Crimson);
        }
    }
}
