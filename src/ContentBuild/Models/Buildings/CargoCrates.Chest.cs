/*
 * Builds the sea chest for one CrateLook, whose rank steers the boards, the height of the vault
 * and the fittings. Chest opens the scaled scope and the box joint, has the shared Walls lay walls
 * and contents, and adds straps, corners and rope handles before Lid works inside a joint of its
 * own. Lid covers the shared Quilt with curved strips from Vault, whose outline comes from Arch,
 * and passes the height of the crown to Helm, Topping and Crest. Pieces keep the chest's unscaled
 * coordinates, even inside a joint.
 */
using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <content>Ironvale's sea chests: the more valuable, the higher the vault of the lid.</content>
internal sealed partial class CargoCrates
{
    /// <summary>How square the cross-section of a lid is: 2 is round.</summary>
    private const float SQUARE = 2.6f;

    /// <summary>The boards of a wooden lid, the faces of each, and the width and depth of the grooves between them as shares of its size.</summary>
    private const int PLANKS = 5, FACES = 4;

    /// <summary>
    /// Applied to both sides of a seam, so a groove spans .024 of the arch, and its bottom lies
    /// 2.4% nearer the middle.
    /// </summary>
    private const float GROOVE = .012f;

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
                using (m.Made(Fabric.Hair))
                {
                    float outside = side * (x + .13f);
                    Bend(m, .03f, Rope, V(side * x, .56f, -.20f), V(outside, .43f, -.14f), V(outside, .43f, .14f), V(side * x, .56f, .20f));
                }

                foreach (int end in BothSides)
                    Rivet(m, V(side * x, .56f, end * .20f), look.Metal);
            }

            // The pivot is the rear upper edge of the walls, so the lid swings there as on a
            // hinge.
            using (m.Joint("bn_lid01", V(0, RIM, -DEPTH / 2)))
                Lid(m, look);
        }
    }

    private static void Lid(MeshBuilder m, CrateLook look)
    {
        // Rank 0 gives a height of .12 and a top of .98; rank 5 gives .495 and 1.355.
        float height = .12f + look.Rank * .075f, top = RIM + LID + height;
        Quilt(m, look, look.Body * .8f);
        using (m.Made(look.IsMetal ? Fabric.Iron : Fabric.WoodAcross))
            Vault(m, 0, WIDTH + .04f, 0, height, look.Body, !look.IsMetal);
        foreach (int side in BothSides)
        {
            // The strap rises .025 above the lid and reaches .025 further at front and back, or it
            // would sink into the boards.
            using (m.Made(Fabric.Leather))
                Vault(m, side * .42f, .17f, .05f, height + .025f, look.Strap);
            Rivet(m, V(side * .42f, RIM + LID + .04f, DEPTH / 2 + .045f), look.Metal);
            using MeshBuilder.Scope iron = m.Made(Fabric.Iron);
            if (look.Rank >= 2)
                Vault(m, side * (WIDTH / 2 - .03f), .15f, .06f, height + .03f, look.Metal);
        }

        CrateLock.Build(m, look, V(0, .70f, DEPTH / 2 + .03f));
        // A starred look of rank 3 goes to Topping, which has no case for that rank and adds just
        // the ornament, if there is one.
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
        using MeshBuilder.Scope iron = m.Made(Fabric.Iron);
        m.Box(0, top - .03f, 0, .34f, .1f, .2f, look.Strap, .02f);
        using (m.At(0, top + .4f, 0))
            IronvaleParts.HandWheel(m, .34f, .05f, 6, look.Metal, look.Metal, look.Strap * 1.4f);
    }

    /// <param name="hasPlanks">Whether there are grooves in it.</param>
    private static void Vault(MeshBuilder m, float x, float width, float outwards, float height, Vector3 colour, bool hasPlanks = false)
    {
        float depth = (DEPTH + .04f + outwards) / 2;
        var outline = new List<Vector2>();
        var colours = new List<Vector3>();
        for (int i = 0; i <= PLANKS * FACES; i++)
        {
            float share = (float)i / (PLANKS * FACES);
            Vector3 board = hasPlanks ? colour * (1 - .09f * (i / FACES % 2)) : colour;
            // Seams fall at i = 4, 8, 12 and 16 and add three points instead of one: near edge,
            // bottom and far edge. The 21 steps thus give 29 points, and a colour is added with
            // each to keep both lists equally long.
            if (hasPlanks && i % FACES == 0 && share is > 0 and < 1)
            {
                outline.AddRange([Arch(share - GROOVE), Arch(share) * (1 - GROOVE * 2)]);
                colours.AddRange([colour * .4f, colour * .4f]);
                share += GROOVE;
            }

            outline.Add(Arch(share));
            colours.Add(board);
        }

        Vector3[] Section(float place) => [.. outline.Select(p => V(place, RIM + LID + p.Y * height, p.X * depth))];
        m.Loft([Section(x - width / 2), Section(x + width / 2)], [.. colours]);
    }

    /// <summary>A point of the cross-section from front to back, as shares of its half depth and its height.</summary>
    private static Vector2 Arch(float share)
    {
        // Share 0 is the front edge, .5 the crown and 1 the back edge.
        float along = Cos(share * 180), up = Sin(share * 180);
        // The exponent 2 / 2.6 swells the curve: at 45 degrees, .71 becomes .77 on both axes.
        // CopySign restores the sign that Abs took away, and Max keeps a sine rounded below zero
        // from turning into NaN.
        return V(MathF.CopySign(MathF.Pow(MathF.Abs(along), 2 / SQUARE), along), MathF.Pow(MathF.Max(up, 0), 2 / SQUARE));
    }

    /// <summary>
    /// These stand at the same .42 to each side as the lid's straps, so the two meet when it is
    /// closed; they end at .75, just below the rim.
    /// </summary>
    private static void Straps(MeshBuilder m, CrateLook look)
    {
        foreach (int side in BothSides)
        {
            foreach (int end in BothSides)
            {
                using (m.Made(Fabric.Leather))
                    m.Box(side * .42f, .03f, end * (DEPTH / 2 + .01f), .17f, RIM - .04f, .05f, look.Strap, .015f, closed: true);
                using MeshBuilder.Scope metal = m.Made(Fabric.Metal);
                for (int i = 0; i < 2; i++)
                    m.Ball(V(side * .42f, .14f + i * .46f, end * (DEPTH / 2 + .035f)), look.Rank >= 3 ? .04f : .026f, look.Metal, 6, 4);
            }
        }
    }

    /// <summary>Fittings at the lower corners, which grow into feet and a band around the rim.</summary>
    private static void Corners(MeshBuilder m, CrateLook look)
    {
        using MeshBuilder.Scope iron = m.Made(Fabric.Iron);
        foreach (int side in BothSides)
        {
            foreach (int end in BothSides)
            {
                // The fitting climbs from .18 at rank 0 to .43 at rank 5.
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
        using MeshBuilder.Scope gold = m.Made(Fabric.Metal);
        m.Box(0, top - .02f, 0, WIDTH * .9f, .07f, .12f, look.Metal, .02f);
        // The radii shrink from .10 in the middle to .084 and .068 outwards.
        for (int i = -2; i <= 2; i++)
            m.Ball(V(i * .31f, top + .10f, 0), .10f - MathF.Abs(i) * .016f, i == 0 ? Hex(0xB070FF) : look.Metal, 8, 5);
    }
}
