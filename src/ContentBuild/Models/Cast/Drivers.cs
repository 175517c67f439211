using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The heads that look out of vehicles, and up to whoever watches a battle. Machines alone would have less character.</summary>
internal static class Drivers
{
    /// <summary>Degrees by which they lean back in battles and on pages, and their size beside the heads of soldiers on pages.</summary>
    private const float LEAN = 28, PAGE_LEAN = 6, SIZE = 1.35f;

    /// <summary>A leather cap with goggles on the forehead.</summary>
    /// <param name="m">The builder, on the joint of the vehicle's part.</param>
    /// <param name="place">The middle of the head.</param>
    /// <param name="skin">The colour of the face.</param>
    public static void WithGoggles(MeshBuilder m, Vector3 place, Vector3 skin)
    {
        Shoulders(m, place, skin, Cream);
        using MeshBuilder.Scope head = OnHead(m, place);
        Face(m, skin, Chestnut, 6);
        m.Pebble(V(0, .06f, -.03f), V(.196f, .165f, .180f), Leather * .55f, 2.2f, 12, 7, Leather * .7f);
        foreach (int side in BothSides)
        {
            using (m.At(TurnX(60) * Move(side * .070f, .140f, .120f)))
            {
                m.Drum(0, 0, 0, .062f, .040f, Brass, 10, 0);
                using (m.Glowing(.45f))
                    m.Drum(0, .03f, 0, .044f, .014f, LightTeal, 10, 0);
            }
        }
    }

    /// <summary>A peaked cap.</summary>
    /// <param name="m">The builder, on the joint of the vehicle's part.</param>
    /// <param name="place">The middle of the head.</param>
    /// <param name="skin">The colour of the face.</param>
    /// <param name="hair">The colour of brows, moustache and temples.</param>
    /// <param name="cap">The colour of the top.</param>
    /// <param name="band">The colour below it.</param>
    /// <param name="coat">The colour of the shoulders.</param>
    /// <param name="frown">Degrees by which the brows fall towards the nose.</param>
    public static void WithCap(MeshBuilder m, Vector3 place, Vector3 skin, Vector3 hair, Vector3 cap, Vector3 band, Vector3 coat, float frown)
    {
        Shoulders(m, place, skin, coat);
        using MeshBuilder.Scope head = OnHead(m, place);
        Face(m, skin, hair, frown);
        m.Pebble(V(0, .02f, -.05f), V(.190f, .130f, .150f), hair, 2.2f, 10, 5);
        using (m.At(TurnX(-12) * Move(0, .03f, 0)))
        {
            m.Lathe([(.18f, .075f), (.19f, .135f), (.235f, .19f), (.225f, .215f), (.125f, .228f), (0, .24f)], 14, band, cap * .9f, cap, cap, band);
            m.Pebble(V(0, .083f, .16f), V(.165f, .016f, .105f), Dark, 2.4f, 10, 3);
            m.Box(0, .115f, .190f, .07f, .06f, .03f, Gold, 0);
        }
    }

    /// <summary>Shoulders, and hands on the edge of the hatch. A head alone would be a ball on the roof.</summary>
    private static void Shoulders(MeshBuilder m, Vector3 place, Vector3 skin, Vector3 coat)
    {
        using MeshBuilder.Scope body = m.At(Size(SIZE) * Move(place));
        m.Pebble(V(0, -.215f, -.02f), V(.235f, .100f, .140f), coat * .9f, 2.4f, 12, 5, coat);
        foreach (int side in BothSides)
        {
            m.Rod(V(side * .195f, -.205f, 0), V(side * .235f, -.235f, .17f), .058f, coat, 6);
            m.Ball(V(side * .230f, -.225f, .20f), .062f, skin, 6, 4);
        }
    }

    private static MeshBuilder.Scope OnHead(MeshBuilder m, Vector3 place)
    {
        bool isForBattle = m.Detail < 1;
        MeshBuilder.Scope scope = m.At(Size(SIZE) * TurnX(isForBattle ? -LEAN : -PAGE_LEAN) * Move(place));
        if (isForBattle)
            m.Livery(Figure.HEAD_LIVERY);
        return scope;
    }

    private static void Face(MeshBuilder m, Vector3 skin, Vector3 hair, float frown)
    {
        m.Pebble(Vector3.Zero, V(.178f, .180f, .170f), skin, 2.2f, 14, 8);
        m.Pebble(V(0, -.035f, .175f), V(.046f, .040f, .045f), skin * V(1, .82f, .76f), 2, 7, 5);
        foreach (int side in BothSides)
        {
            using (m.Glowing(.3f))
                m.Pebble(V(side * .068f, .022f, .152f), V(.046f, .050f, .022f), White, 2, 8, 4);
            using (m.Glowing(.1f))
                m.Pebble(V(side * .062f, .020f, .166f), V(.026f, .038f, .016f), Ink, 2, 8, 4);
            using (m.At(TurnZ(side * frown) * Move(side * .072f, .078f, .160f)))
                m.Box(0, 0, 0, .080f, .022f, .030f, hair * .8f, 0);
            using (m.At(TurnZ(side * -14) * Move(side * .052f, -.082f, .165f)))
                m.Pebble(Vector3.Zero, V(.066f, .028f, .030f), hair, 2, 8, 5);
        }
    }
}
