using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>Heads: eyes and brows carry the mood, hair and glasses the person.</content>
internal sealed partial class Figure
{
    /// <summary>The size at which a mood is hidden inside the head. Clips show it by the reciprocal.</summary>
    private const float HIDDEN = .5f;

    /// <summary>The share of their colour in the lenses of glasses.</summary>
    private const float LENS_TINT = .2f;

    /// <summary>The outline of a frame around one lens. From afar, nobody sees its inner side.</summary>
    private static readonly (float Radius, float Y)[] s_Frame = [(.064f, 0), (.064f, .026f), (.050f, .026f), (.050f, 0)];

    public Looks Looks { get; init; } = new();

    /// <summary>
    /// Head, ears, eyes, brows, nose and mouth. Brows above 0 look worried, below 0 determined.
    /// </summary>
    public Figure Face(float brow = -8, float smile = 0, Vector3? hair = null, float eyes = 1)
    {
        using (Head())
        {
            Skull();
            Features(brow, smile, hair ?? Chestnut, eyes);
            if (m_Posture?.IsWorn == true)
                Traces();
        }

        return this;
    }

    /// <summary>A plaster on one cheek, and soot on the other.</summary>
    private void Traces()
    {
        foreach (int slant in BothSides)
        {
            using (mesh.At(TurnZ(slant * 45) * TurnY(-34) * Move(OnFace(-.102f, -.036f))))
                mesh.Box(0, -.012f, 0, .082f, .024f, .014f, Cream, 0);
        }

        ReadOnlySpan<(float, float, float)> soot = [(.112f, -.035f, 1), (.085f, -.068f, .6f), (.05f, .105f, .8f)];
        foreach ((float x, float y, float size) in soot)
        {
            using (mesh.At(Size(size) * TurnZ(24) * TurnY(x * 380) * Move(OnFace(x, y))))
                mesh.Pebble(V(0, 0, -.002f), V(.038f, .019f, .009f), Mix(Skin, Ink, .55f), 2, 8, 4);
        }
    }

    /// <summary>Short hair that covers the back of the head and leaves the face free.</summary>
    public void Hair(Vector3 colour, float volume = 1)
    {
        float square = Suit ? 2.8f : 2.2f;
        using MeshBuilder.Scope paint = HairPaint();
        using (mesh.At(0, .075f, -.020f))
            mesh.Pebble(Vector3.Zero, V(.191f, .142f * volume, .174f), colour, square, 12, 6, colour * 1.12f);
        BackHair(colour);
    }

    /// <summary>What hats leave free.</summary>
    private void BackHair(Vector3 colour) =>
        mesh.Pebble(V(0, -.005f, -.055f), V(.184f, .130f, .146f), colour * .88f, Suit ? 2.8f : 2.2f, 10, 5);

    /// <summary>A tight cap on the hair.</summary>
    public void Cap(Vector3 colour, Vector3 band)
    {
        using MeshBuilder.Scope paint = HatPaint();
        mesh.Pebble(V(0, .160f, -.015f), V(.190f, .085f, .180f), colour * .95f, HeadSquareness, 12, 6, colour * 1.1f);
        using (mesh.At(0, 0, -.015f))
            mesh.Prism(Outline.Rectangle(.41f, .385f, Suit ? .10f : .13f), .112f, .158f, .012f, band, closed: true);
    }

    public void Moustache(Vector3 colour, float size = 1)
    {
        using MeshBuilder.Scope paint = HairPaint();
        foreach (int side in BothSides)
        {
            using (mesh.At(TurnZ(side * -16) * Move(side * .045f * size, -.058f, .168f)))
                mesh.Pebble(Vector3.Zero, V(.058f, .024f, .028f) * size, colour, 2, 7, 4);
        }
    }

    /// <summary>Pale lenses that the eyes look through: coloured ones would make a mask of the face.</summary>
    public void Glasses(Vector3 frame, Vector3 tint)
    {
        using MeshBuilder.Scope metal = Made(Fabric.Metal, isHead: true);
        foreach (int side in BothSides)
        {
            using (mesh.At(side * .066f, EYE_HEIGHT, .168f))
            using (mesh.Glowing(TEETH_LIGHT))
                Oval(.054f, .054f, Mix(White, tint, LENS_TINT), 10);
            using (mesh.At(TurnX(90) * Move(side * .066f, EYE_HEIGHT, .160f)))
            using (mesh.Glowing(IsForBattle ? INK_LIGHT : 0))
                mesh.Lathe(IsForBattle ? s_Frame[..^1] : s_Frame, 10, frame);
        }
    }
}
