using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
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

    public static void Parcel(MeshBuilder m)
    {
        m.Box(0, 0, 0, 1.3f, .95f, 1.1f, s_Board, .03f);
        m.Box(0, .9f, 0, 1.34f, .07f, 1.14f, s_Fold, .02f);
        m.Box(0, .96f, 0, 1.36f, .02f, .24f, s_Tape, 0);
        foreach (int side in BothSides)
            m.Box(side * .67f, .66f, 0, .03f, .32f, .24f, s_Tape, 0);
    }
}
