using Ironvale.ContentBuild.Models.Effects;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Store;

/// <summary>What the crate menu shows beside crates: a free place, and the hold.</summary>
internal static class Stowage
{
    private const int SLATS = 5;

    private static readonly Vector3 s_Board = Hex(0xC79A63), s_Fold = Hex(0xA87B48), s_Tape = Hex(0xF3E2BC);

    public static void Pallet(MeshBuilder m)
    {
        for (int i = -1; i <= 1; i++)
            m.Box(i * .78f, 0, 0, .22f, .2f, 1.5f, Plank * .72f, .02f);
        for (int i = 0; i < SLATS; i++)
        {
            float shade = .94f + (Chance(i, SLATS) * .08f);
            m.Box(0, .2f, (i - 2) * .32f, 1.9f, .09f, .26f, Plank * shade, .02f);
        }
    }

    /// <summary>With a sign that says what would bring a crate here.</summary>
    public static void FreePallet(MeshBuilder m)
    {
        Pallet(m);
        using (m.At(0, .29f, 0, -42))
        {
            m.Box(0, 0, 0, .5f, .07f, .4f, Wood, .02f);
            m.Box(0, 0, 0, .12f, .6f, .1f, Wood, .02f);
            m.Box(0, .5f, .04f, 1.25f, .74f, .09f, Wood, .03f, closed: true);
            m.Box(0, .56f, .06f, 1.12f, .62f, .09f, Cream, .02f, closed: true);
            StatusMarks.Star(m, V(0, .86f, .12f), .26f, Hex(0xFFB61E));
        }
    }

    public static void Parcel(MeshBuilder m)
    {
        m.Box(0, 0, 0, 1.3f, .95f, 1.1f, s_Board, .03f);
        m.Box(0, .9f, 0, 1.34f, .07f, 1.14f, s_Fold, .02f);
        m.Box(0, .96f, 0, 1.36f, .02f, .24f, s_Tape, 0);
        foreach (int side in BothSides)
            m.Box(side * .67f, .66f, 0, .03f, .32f, .24f, s_Tape, 0);
    }
}
