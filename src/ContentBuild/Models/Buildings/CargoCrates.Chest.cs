using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <content>Ironvale's sea chests: the more valuable, the higher the vault of the lid.</content>
internal sealed partial class CargoCrates
{
    /// <summary>The cross-section of a lid from front to back, as shares of its half depth and its height.</summary>
    private static readonly Vector2[] s_Vault =
    [
        new(1, 0), new(1, .3f), new(.8f, .72f), new(.36f, 1), new(-.36f, 1), new(-.8f, .72f), new(-1, .3f), new(-1, 0),
    ];

    public static void Chest(MeshBuilder m, CrateLook look)
    {
        using (Sized(m, look))
        using (m.Joint("bn_box01"))
        {
            Walls(m, look, look.Body, look.Rank < 4 ? 3 : 1, Teal);
            Straps(m, look);
            Corners(m, look);
            foreach (int side in BothSides)
            {
                float x = WIDTH / 2;
                m.Pipe(.035f, Rope, V(side * x, .56f, -.20f), V(side * (x + .14f), .44f, -.12f), V(side * (x + .14f), .44f, .12f), V(side * x, .56f, .20f));
            }

            using (m.Joint("bn_lid01", V(0, RIM, -DEPTH / 2)))
                Lid(m, look);
        }
    }

    private static void Lid(MeshBuilder m, CrateLook look)
    {
        float height = .12f + look.Rank * .075f, top = RIM + LID + height;
        Quilt(m, look, look.Body * .8f);
        Vault(m, 0, WIDTH + .04f, 0, height, look.Body * 1.06f, look.Body * .97f);
        foreach (int side in BothSides)
        {
            Vault(m, side * .42f, .17f, .05f, height + .025f, look.Strap);
            if (look.Rank >= 2)
                Vault(m, side * (WIDTH / 2 - .03f), .15f, .06f, height + .03f, look.Metal);
        }

        Lock(m, look);
        if (look.Rank == 3 && !look.HasStar)
            Helm(m, look, top);
        else
            Topping(m, look, top, look.Metal);
        if (look.Rank >= 5)
            Crest(m, look, top);
    }

    /// <summary>A ship's wheel that stands on the lid.</summary>
    private static void Helm(MeshBuilder m, CrateLook look, float top)
    {
        m.Box(0, top - .03f, 0, .34f, .1f, .2f, look.Strap, .02f);
        using (m.At(0, top + .4f, 0))
            IronvaleParts.HandWheel(m, .34f, .05f, 6, look.Metal, look.Metal, look.Strap * 1.4f);
    }

    private static void Vault(MeshBuilder m, float x, float width, float outwards, float height, params ReadOnlySpan<Vector3> colours)
    {
        Vector3[] Section(float place) =>
            [.. s_Vault.Select(p => V(place, RIM + LID + p.Y * height, p.X * ((DEPTH + .04f + outwards) / 2)))];
        m.Loft([Section(x - width / 2), Section(x + width / 2)], colours);
    }

    private static void Straps(MeshBuilder m, CrateLook look)
    {
        foreach (int side in BothSides)
        {
            foreach (int end in BothSides)
            {
                m.Box(side * .42f, .03f, end * (DEPTH / 2 + .01f), .17f, RIM - .04f, .05f, look.Strap, .015f);
                for (int i = 0; i < 2 && look.Rank >= 3; i++)
                    m.Ball(V(side * .42f, .24f + i * .32f, end * (DEPTH / 2 + .04f)), .04f, look.Metal, 6, 4);
            }
        }
    }

    /// <summary>Fittings at the lower corners, which grow into feet and a band around the rim.</summary>
    private static void Corners(MeshBuilder m, CrateLook look)
    {
        foreach (int side in BothSides)
        {
            foreach (int end in BothSides)
            {
                Corner(m, side, end, .05f, .24f, .18f + look.Rank * .05f, look.Metal);
                if (look.Rank >= 3)
                    m.Ball(V(side * (WIDTH / 2 - .02f), .03f, end * (DEPTH / 2 - .02f)), .13f, look.Metal, 8, 5);
            }
        }

        if (look.Rank < 4)
            return;
        foreach (int end in BothSides)
        {
            m.Box(0, .60f, end * (DEPTH / 2 + .01f), WIDTH + .05f, .09f, .05f, look.Metal, .02f, closed: true);
            m.Box(end * (WIDTH / 2 + .01f), .60f, 0, .05f, .09f, DEPTH + .05f, look.Metal, .02f, closed: true);
        }
    }

    /// <summary>A rail along the top of the lid with five knobs, the middle one the largest.</summary>
    private static void Crest(MeshBuilder m, CrateLook look, float top)
    {
        m.Box(0, top - .02f, 0, WIDTH * .9f, .07f, .12f, look.Metal, .02f);
        for (int i = -2; i <= 2; i++)
            m.Ball(V(i * .31f, top + .10f, 0), .10f - MathF.Abs(i) * .016f, i == 0 ? Hex(0xB070FF) : look.Metal, 8, 5);
    }
}
