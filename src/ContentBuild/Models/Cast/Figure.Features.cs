using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>The features of heads. In battles, those of squads are larger.</content>
internal sealed partial class Figure
{
    private const float EYE_HEIGHT = .036f;

    /// <summary>The factor of the size of eyes in battles. They are all that is left of a face from afar.</summary>
    private const float BATTLE_EYES = 1.55f;

    /// <summary>Pixels per metre below which an apron would be a speck.</summary>
    private const float MOOD_RESOLUTION = 35;

    /// <summary>The glow of what is dark, as anything lit shines grey in the sun.</summary>
    private const float INK_LIGHT = .1f;

    /// <summary>Pixels per metre below which heroes do without eyes, brows and mouths.</summary>
    private const float FEATURE_RESOLUTION = 20;

    /// <summary>The glow of what is hidden inside the head, where it would be baked dark: as bright as skin in daylight.</summary>
    private const float HIDDEN_LIGHT = .28f;

    /// <summary>The glow of teeth, which stay white on a shaded face.</summary>
    private const float TEETH_LIGHT = .44f;

    /// <summary>Of somebody who is quietly content: how far the corners of the mouth rise, and the least slope of the brows.</summary>
    private const float CONTENT_SMILE = 1.3f, CONTENT_BROW = 6;

    /// <summary>The least smile in a fight.</summary>
    private const float KEEN = .7f;

    /// <summary>The least width of a closed mouth on squads in battles, where a short one would be a blot below the nose.</summary>
    private const float NARROWEST_MOUTH = 1.1f;

    private static readonly Vector3 s_Blush = Hex(0xE8694E), s_Mouth = Hex(0x8C1C22);

    private void Features(float brow, float smile, Vector3 hair, float eyes)
    {
        bool isContent = m_Posture?.IsContent == true;
        Nose();
        using MeshBuilder.Scope essential = mesh.Essential(FEATURE_RESOLUTION);
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope skin = SkinPaint();
            mesh.Pebble(V(side * .178f, 0, 0), V(.026f, .042f, .034f) * Looks.Ears, Skin * .95f, 2, 6, 4);
            if (!IsForBattle)
                mesh.Pebble(V(side * .190f, .002f, .010f), V(.018f, .026f, .020f) * Looks.Ears, Skin * V(.80f, .64f, .60f), 2, 8, 6);
        }

        using (mesh.Joint(Bones.EYES, V(0, EYE_HEIGHT, .13f)))
        {
            foreach (int side in BothSides)
                RoundEye(side, eyes);
        }

        Complexion();
        using (mesh.Joint(Bones.CALM))
        {
            using (mesh.Glowing(IsForBattle ? HIDDEN_LIGHT : 0))
                Brows(isContent ? MathF.Max(brow, CONTENT_BROW) : brow, hair);
            if (isContent)
                Smile(CONTENT_SMILE);
            else if (m_Posture?.IsWorn == true)
                Smile(-.7f);
            else if (Looks.Grins)
                Grin(.042f);
            else if (!IsSquad)
                Smile(smile);
            else if (!Looks.HasMoustache)
                Smile(MathF.Max(smile, KEEN));
        }

        using (mesh.Joint(Bones.JOY))
        using (mesh.At(Size(HIDDEN)))
        using (mesh.Glowing(HIDDEN_LIGHT))
        {
            Brows(MathF.Max(brow, 10), hair);
            Grin(.062f);
        }

        if (IsForBattle)
            Pain(eyes, hair);
    }

    /// <summary>A third mood. Its lids cover the eyes, which the others share.</summary>
    private void Pain(float eyes, Vector3 hair)
    {
        using MeshBuilder.Scope mood = mesh.Joint(Bones.HURT), size = mesh.At(Size(HIDDEN)), light = mesh.Glowing(HIDDEN_LIGHT);
        Brows(20, hair);
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope place = mesh.At(side * .066f * Looks.Gap, EYE_HEIGHT, 0);
            mesh.Pebble(V(0, 0, .150f), V(.036f * Looks.Eyes.X, .046f * Looks.Eyes.Y * eyes, .034f), Skin * .96f, 2, 10, 6);
            foreach (int half in BothSides)
            {
                using (mesh.At(TurnZ(side * half * 28) * TurnY(side * 14) * Move(0, half * .015f, .188f)))
                    Stroke(.036f, .016f, Ink);
            }
        }

        using (mesh.At(TurnX(-9) * Move(OnFace(0, -.096f) + V(0, 0, .008f))))
            Oval(.030f, .030f, s_Mouth * .7f, 9);
    }

    private void Nose()
    {
        using MeshBuilder.Scope skin = SkinPaint();
        Vector3 size = V(.036f, .034f, .040f) * Looks.Nose, colour = Looks.IsRosy ? Mix(Skin, s_Blush, .3f) : Skin;
        mesh.Pebble(V(0, .002f - size.Y * .5f, .166f + size.Z * .3f), size, colour * V(.98f, .90f, .88f), 2, 6, 4);
        if (Looks.Nose.Y > 1.2f)
        {
            Vector3 tip = V(0, .002f - size.Y * .5f, .166f + size.Z * .7f);
            mesh.Horn(V(0, .045f, .156f), V(.016f, .02f), tip, V(size.X * .6f, size.Y * .5f), Skin * .96f);
        }
    }

    /// <summary>What lies on the skin, whatever the mood.</summary>
    private void Complexion()
    {
        if (Looks.Beard is { } beard)
            Beard(beard);
        if (Looks.HasFreckles)
            Freckles();
        if (Looks.IsRosy && m_Posture?.IsWorn != true)
            Cheeks();
    }

    private void Freckles()
    {
        using MeshBuilder.Scope skin = SkinPaint();
        foreach (int side in BothSides)
        {
            foreach ((float x, float y) in (ReadOnlySpan<(float, float)>)[(.062f, -.022f), (.086f, -.034f), (.106f, -.014f), (.078f, -.052f)])
                mesh.Ball(OnFace(side * x, y), .0065f, Skin * V(.80f, .60f, .52f), 5, 3);
        }
    }

    private void RoundEye(int side, float eyes)
    {
        float size = IsSquad ? BATTLE_EYES : 1, width = Looks.Eyes.X * size, height = Looks.Eyes.Y * eyes * size, x = side * .066f * Looks.Gap;
        using MeshBuilder.Scope place = mesh.At(x, EYE_HEIGHT, 0), made = Made(Fabric.Eye, isHead: true);

        // Lit ink shines grey in the sun of battles.
        mesh.Glowing(IsForBattle ? INK_LIGHT : 0);
        if (Looks.Stares)
        {
            using (mesh.Glowing(IsForBattle ? TEETH_LIGHT : 0))
                mesh.Pebble(V(0, 0, .143f), V(.044f * width, .050f * height, .026f), White, 2, 12, 6);
            mesh.Pebble(V(-side * .006f, -.002f, .158f), V(.020f, .027f, .016f), Ink, 2, 10, 5);
        }
        else if (IsSquad)
        {
            // Without whites, dark faces would be those of teddy bears from afar.
            using (mesh.Glowing(TEETH_LIGHT))
                mesh.Pebble(V(0, 0, .147f), V(.033f * width, .038f * height, .026f), White, 2, 10, 6);
            mesh.Pebble(V(-side * .004f, -.002f, .154f), V(.021f * width, .031f * height, .024f), Ink, 2, 10, 6);
        }
        else
        {
            mesh.Pebble(V(0, 0, .150f), V(.027f * width, .038f * height, .026f), Ink, 2, 10, 6);
        }

        using (mesh.Glowing(.3f))
            mesh.Ball(V(-.010f, .015f * height, IsSquad ? .174f : .172f), IsSquad ? .0135f : IsForBattle ? .011f : .0085f, White, 6, 4);
        if (Looks.HasLashes)
            Lashes(side, width, height);
        mesh.Glowing(0);
        if (Looks.Lids > 0)
        {
            Vector3 lid = V(.037f * width, .030f * height, .033f);
            mesh.Pebble(V(0, .042f * height * (1.1f - .5f * Looks.Lids), .150f), lid, Skin * V(.90f, .82f, .80f), 2.2f, 10, 5);
        }
    }

    /// <summary>The eyes of somebody behind the window of a helmet.</summary>
    public void Peer(Vector3 window)
    {
        using MeshBuilder.Scope essential = mesh.Essential(FEATURE_RESOLUTION);
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope place = mesh.At(Move(window + V(side * .036f, 0, 0)));
            using (mesh.Glowing(TEETH_LIGHT))
                Oval(.031f, .044f, White);
            using (mesh.At(-side * .004f, -.002f, .003f))
            using (mesh.Glowing(INK_LIGHT))
                Oval(.018f, .028f, Ink);
        }
    }

    /// <summary>A line along the upper lid that ends in a point beside the eye.</summary>
    private void Lashes(int side, float width, float height)
    {
        Vector3 inner = V(-side * .024f * width, .030f * height, .166f), top = V(side * .006f, .042f * height, .168f);
        Vector3 outer = V(side * .032f * width, .024f * height, .158f), tip = V(side * .056f * width, .040f * height, .142f);
        mesh.Rod(inner, top, .006f, Ink, 5, bevel: 0);
        mesh.Rod(top, outer, .007f, Ink, 5, bevel: 0);
        mesh.Rod(outer, tip, .008f, Ink, 5, .002f, 0);
    }

    private void Brows(float brow, Vector3 hair)
    {
        using MeshBuilder.Scope paint = HairPaint();
        foreach (int side in BothSides)
        {
            Vector3 place = V(side * .070f * Looks.Gap, .092f - Looks.LowBrows, .158f + Looks.LowBrows * .4f);
            using MeshBuilder.Scope turn = mesh.At(TurnZ(side * -brow) * TurnY(side * 14) * Move(place));
            if (IsForBattle)
                mesh.Box(0, 0, 0, .072f * Looks.Brows.X, .020f * Looks.Brows.Y, .028f, hair, .005f);
            else
                CloseBrow(side, hair);
        }
    }

    /// <summary>An arch that is thickest near the nose.</summary>
    private void CloseBrow(int side, Vector3 hair)
    {
        float half = .038f * Looks.Brows.X, thick = .0125f * Looks.Brows.Y;
        (Vector3, float) At(float share, float size) =>
            (V(side * half * share, .004f + .007f * (1 - share * share) - .004f * share, .004f - .010f * share * share), thick * size);
        mesh.Tube(hair, 8, At(-1.04f, .45f), At(-.95f, .9f), At(-.6f, 1.08f), At(-.2f, 1.05f), At(.2f, .98f), At(.6f, .82f), At(.9f, .56f), At(1.08f, .2f));
    }

    /// <summary>A mouth of short strokes that follow the head.</summary>
    private void Smile(float smile)
    {
        using MeshBuilder.Scope glow = mesh.Glowing(IsSquad ? INK_LIGHT : 0);
        float step = .0155f * (IsSquad ? MathF.Max(Looks.Mouth, NARROWEST_MOUTH) : Looks.Mouth);
        Vector3 Corner(int i) => OnFace(i * step, -.092f + smile * i * i * .0026f);
        if (!IsForBattle)
        {
            using MeshBuilder.Scope skin = SkinPaint();
            mesh.Tube(Lips ?? Skin * .40f, 6, (Corner(-3), .003f), (Corner(-2), .0075f), (Corner(-1), .0095f), (Corner(0), .010f), (Corner(1), .0095f),
                (Corner(2), .0075f), (Corner(3), .003f));
            return;
        }

        for (int i = -3; i < 3; i++)
            mesh.Rod(Corner(i), Corner(i + 1), IsSquad ? .012f : .0095f, Lips ?? Skin * (IsSquad ? .28f : .40f), 5, bevel: 0);
    }

    /// <summary>An open mouth that shows the upper teeth. A rim would seem to be a beard from afar, and shaded teeth a moustache.</summary>
    private void Grin(float depth)
    {
        const int half = 4;
        const float teeth = .48f;
        float step = .058f / half * Looks.Mouth;
        depth *= MathF.Min(Looks.Mouth, 1);
        Vector3 At(int i, float down, float above)
        {
            float side = MathF.Abs(i / (float)half);
            return OnFace(i * step, -.070f + side * side * .012f - down * (1 - side * side * side)) + V(0, 0, above);
        }

        for (int i = -half; i < half; i++)
        {
            using (mesh.Glowing(HIDDEN_LIGHT))
                Quad(At(i, 0, .004f), At(i, depth, .004f), At(i + 1, depth, .004f), At(i + 1, 0, .004f), s_Mouth);
            using (mesh.Glowing(TEETH_LIGHT))
                Quad(At(i, 0, .007f), At(i, depth * teeth, .007f), At(i + 1, depth * teeth, .007f), At(i + 1, 0, .007f), White);
        }
    }

    private void Cheeks()
    {
        using MeshBuilder.Scope skin = SkinPaint();
        foreach (int side in BothSides)
        {
            using (mesh.At(TurnY(side * 42) * Move(OnFace(side * .108f, -.040f))))
                mesh.Pebble(V(0, 0, -.004f), V(.030f, .020f, .009f), Mix(Skin, s_Blush, .38f), 2, 8, 4);
        }
    }

    private void Stroke(float width, float height, Vector3 colour) =>
        Quad(V(-width, height / 2, 0), V(-width, -height / 2, 0), V(width, -height / 2, 0), V(width, height / 2, 0), colour);

    private void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 colour)
    {
        mesh.Triangle(a, b, c, colour, plain: true);
        mesh.Triangle(a, c, d, colour, plain: true);
    }

    private void Oval(float width, float height, Vector3 colour, int corners = 7)
    {
        Vector3 At(int corner) => V(-Sin(corner * 360f / corners) * width, Cos(corner * 360f / corners) * height, 0);
        for (int i = 1; i < corners - 1; i++)
            mesh.Triangle(At(0), At(i), At(i + 1), colour, plain: true);
    }
}
