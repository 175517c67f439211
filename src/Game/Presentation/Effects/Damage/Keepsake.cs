using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What lies whole in the ruin of a store or producer, covered with dust, and tells what stood there: barrels of oil, ingots, or a drawer of files.
/// Their walls look alike once they are broken.
/// </summary>
internal static class Keepsake
{
    private static readonly Vector3 s_Oil = Hex(0xD04A30), s_Hoop = Hex(0x4A3C38), s_Lid = Hex(0x6E4A3A);
    private static readonly Vector3 s_Metal = Hex(0x6E90B4), s_Shine = Hex(0xBCD2E2);
    private static readonly Vector3 s_Files = Hex(0x4A9A78), s_Paper = Hex(0xE0D6C0);

    /// <summary>Built like any model, with +z towards the viewer, in the middle of the ground. Null for other buildings.</summary>
    /// <param name="width">That of the building.</param>
    /// <param name="kind">From 0 to 2. Neighbours of the same kind don't leave quite the same.</param>
    public static MeshBuilder? Build(string building, float width, int kind)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        bool isStore = BuildingData.IsStore(building);
        if (building.Contains("Oil", StringComparison.Ordinal))
        {
            if (isStore)
                AddBarrels(m, width * .105f);
            else
                AddBarrel(m, width * .18f, kind);
        }
        else if (building.Contains("Metal", StringComparison.Ordinal))
        {
            using (m.At(TurnY(34 * kind - 20)))
                AddIngots(m, isStore ? 3 : 2, width * (isStore ? .31f : .42f));
        }
        else if (building.Contains("Intel", StringComparison.Ordinal))
        {
            AddDrawer(m, width * .52f, kind);
        }

        return m.Corners.Count > 0 ? m : null;
    }

    /// <summary>Two barrels lie side by side, and a third on top of them.</summary>
    private static void AddBarrels(MeshBuilder m, float radius)
    {
        foreach ((float aside, float up) in new[] { (-1.05f, .92f), (1.05f, .92f), (0, 2.67f) })
        {
            using (m.At(TurnX(90) * TurnY(12) * Move(aside * radius, up * radius, 0)))
                Barrel(m, radius);
        }
    }

    /// <summary>A single barrel lies in its oil, lies on the ground or stands askew.</summary>
    private static void AddBarrel(MeshBuilder m, float radius, int kind)
    {
        if (kind == 0)
            m.Blob(V(radius * 1.3f, .05f, radius * .9f), V(radius * 1.5f, .05f, radius), s_Hoop * .5f, s_Hoop * .7f, 5, .16f);
        using (m.At(kind == 2 ? TurnX(14) * TurnZ(-9) * Move(0, radius * 1.05f, 0) : TurnX(90) * TurnY(52 - 96 * kind) * Move(0, radius * .92f, 0)))
            Barrel(m, radius);
    }

    /// <summary>Upright, around the origin.</summary>
    private static void Barrel(MeshBuilder m, float radius)
    {
        float end = radius * 1.25f, rim = radius * .86f, hoop = radius * .62f, waist = radius * .44f;
        m.Lathe(
            [(0, -end), (rim, -end), (radius, -hoop), (radius, -waist), (radius, waist), (radius, hoop), (rim, end), (rim * .8f, end),
                (rim * .8f, end * .9f), (0, end * .9f)],
            9, s_Lid, s_Oil, s_Hoop, s_Oil, s_Hoop, s_Oil, s_Hoop, s_Hoop, s_Lid);
    }

    /// <summary>A stack with one less in each row.</summary>
    private static void AddIngots(MeshBuilder m, int rows, float length)
    {
        float width = length * .56f, height = length * .4f;
        for (int row = 0; row < rows; row++)
        {
            for (int i = 0; i < rows - row; i++)
            {
                using (m.At(TurnY(6 * row - 4 * i) * Move((i - (rows - row - 1) / 2f) * width * 1.16f, row * height, 0)))
                    m.Box(0, 0, 0, width, height, length, s_Metal, 0, s_Shine, lean: width * .16f);
            }
        }
    }

    /// <summary>It is full of files, and some sheets have fallen out.</summary>
    private static void AddDrawer(MeshBuilder m, float width, int sheets)
    {
        const int FILES = 4;
        float depth = width * .8f, height = width * .34f;
        using (m.At(TurnX(-12) * Move(0, .04f, 0)))
        {
            m.Box(0, 0, 0, width, height, depth, s_Files * .85f, 0, s_Files * .4f);
            m.Box(0, -.02f, depth / 2, width * 1.1f, height * 1.2f, width * .07f, s_Files, 0);
            m.Box(0, height * .5f, depth / 2 + width * .05f, width * .36f, height * .2f, width * .08f, s_Paper, 0);
            for (int i = 0; i < FILES; i++)
            {
                using (m.At(TurnX(10 * i - 20) * Move(0, height * .6f, depth * (.3f - .22f * i))))
                    m.Box(0, 0, 0, width * .82f, height * (.8f + .2f * Chance(i, 3)), width * .06f, i % 2 == 0 ? s_Paper : s_Lid, 0);
            }
        }

        for (int i = 0; i < sheets; i++)
        {
            using (m.At(TurnX(8) * TurnY(50 * i + 20) * Move(width * (.6f - 1.15f * i), .07f, width * (.34f + .16f * i))))
                m.Box(0, 0, 0, width * .24f, .02f, width * .32f, s_Paper, 0);
        }
    }
}
