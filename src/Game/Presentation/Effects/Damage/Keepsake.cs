using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What lies whole in the ruin of a store or producer, in clear colours, and tells what stood there: barrels of oil, ingots, or a drawer of files. Their
/// walls look alike once they are broken.
/// </summary>
internal static class Keepsake
{
    private static readonly Vector3 s_Oil = Hex(0xF5892A), s_Hoop = Hex(0x5B3A2C), s_Lid = Hex(0xFFC06A);
    private static readonly Vector3 s_Metal = Hex(0x4C7FAE), s_Shine = Hex(0x9FCBEE);
    private static readonly Vector3 s_Files = Hex(0x2FAF84), s_Paper = Hex(0xF6EEDC);

    /// <summary>Built like any model, with +z towards the viewer, in the middle of the ground. Null for other buildings.</summary>
    /// <param name="width">That of the building.</param>
    public static MeshBuilder? Build(string building, float width)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        int rows = BuildingData.IsStore(building) ? 2 : 1;
        if (building.Contains("Oil", StringComparison.Ordinal))
            AddBarrels(m, rows, width * (rows > 1 ? .115f : .17f));
        else if (building.Contains("Metal", StringComparison.Ordinal))
            AddIngots(m, rows + 1, width * (rows > 1 ? .27f : .34f));
        else if (building.Contains("Intel", StringComparison.Ordinal))
            AddDrawer(m, width * (rows > 1 ? .5f : .46f));
        return m.Corners.Count > 0 ? m : null;
    }

    /// <summary>Barrels lie side by side, and the last one on top of them.</summary>
    private static void AddBarrels(MeshBuilder m, int rows, float radius)
    {
        float length = radius * 2.5f;
        for (int row = 0; row < rows; row++)
        {
            for (int i = 0; i < rows - row; i++)
            {
                float aside = (i - (rows - row - 1) / 2f) * radius * 2.1f;
                using (m.At(Move(0, -length / 2, 0) * TurnX(90) * TurnY(rows > 1 ? 12 : 52) * Move(aside, radius * (.92f + 1.75f * row), 0)))
                {
                    m.Lathe(
                        [(0, 0), (radius * .86f, 0), (radius, length * .24f), (radius, length * .32f), (radius, length * .68f), (radius, length * .76f),
                            (radius * .86f, length), (radius * .7f, length), (radius * .7f, length * .95f), (0, length * .95f)],
                        9, s_Lid, s_Oil, s_Hoop, s_Oil, s_Hoop, s_Oil, s_Hoop, s_Hoop, s_Lid);
                }
            }
        }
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

    /// <summary>It lies on its back, full of files.</summary>
    private static void AddDrawer(MeshBuilder m, float width)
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
    }
}
