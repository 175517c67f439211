using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// Large marks on top of hats. Heads lean back in battles, so the crown is all that is seen of a head from behind: its mark tells the kind.
/// Portraits do without most of them.
/// </summary>
internal static class CrownMark
{
    private const float THICKNESS = .05f;

    /// <summary>From the forehead to the neck.</summary>
    public static void Stripe(MeshBuilder m, float top, Vector3 colour, float width = .10f, float length = .32f) => Draw(m, top, () => Bar(m, width, length, colour));

    /// <summary>What all who heal wear.</summary>
    public static void Plus(MeshBuilder m, float top, Vector3 colour) => Draw(m, top, () =>
    {
        Bar(m, .085f, .27f, colour);
        Bar(m, .27f, .085f, colour);
    });

    /// <summary>A bridge with two legs, open towards the neck. It is worn in the hair, so portraits show it as well.</summary>
    public static void Staple(MeshBuilder m, float top, Vector3 colour) => Place(m, top, () =>
    {
        m.Box(0, -THICKNESS, .08f, .28f, THICKNESS, .07f, colour, 0);
        foreach (int side in BothSides)
            m.Box(side * .105f, -THICKNESS, -.03f, .07f, THICKNESS, .20f, colour, 0);
    });

    private static void Bar(MeshBuilder m, float width, float length, Vector3 colour) => m.Box(0, -THICKNESS, 0, width, THICKNESS, length, colour, 0);

    /// <param name="top">Its height above the middle of the head.</param>
    private static void Draw(MeshBuilder m, float top, Action mark)
    {
        if (m.Detail < 1)
            Place(m, top, mark);
    }

    private static void Place(MeshBuilder m, float top, Action mark)
    {
        using MeshBuilder.Scope place = m.At(0, top, -.02f), paint = m.Livery(0), essential = m.Essential();
        mark();
    }
}
