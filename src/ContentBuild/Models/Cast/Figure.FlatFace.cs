using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>
/// The faces of squads in battles: those of the detailed models, drawn with few flat shapes and a little larger. Each has three moods, two of
/// which are hidden in the head. Clips exchange them.
/// </content>
internal sealed partial class Figure
{
    /// <summary>Pixels per metre below which brows and mouths would be specks.</summary>
    private const float MOOD_RESOLUTION = 35;

    /// <summary>The outline of a head, to the ears and above them: radius and height.</summary>
    private static readonly (float Radius, float Y)[] s_Jaw = [(0, -.185f), (.120f, -.165f), (.182f, -.095f)],
        s_Crown = [(.182f, -.095f), (.196f, -.015f), (.180f, .08f), (0, .185f)];

    /// <summary>The angles of brows in a fight, where nobody should look worried: at most, and while they shout.</summary>
    private const float GRIM = -13, FIERCE = -17;

    /// <summary>The least smile in a fight.</summary>
    private const float KEEN = .35f;

    /// <summary>The glow of what is dark, as anything lit shines grey in the sun, and of what should look as if it were lit.</summary>
    private const float INK_LIGHT = .1f, DAYLIGHT = .28f, EYE_LIGHT = .42f;

    /// <summary>By how many degrees the hair reaches forwards from the ears.</summary>
    private const float FRINGE = 42;

    private Matrix4x4 FlatMouth => TurnZ(Suit ? 5 : 0) * TurnX(-9) * Move(0, -.094f, .184f);

    private void FlatFace(float brow, float smile, Vector3 hair, float eyes)
    {
        FlatNose();
        if (Looks.IsRosy || Looks.HasFreckles)
            FlatCheeks();
        using (mesh.Joint(Bones.CALM))
        {
            FlatEyes(eyes);
            FlatBrows(MathF.Min(brow, GRIM), hair);
            if (Looks.Grins)
                Laugh(.7f);
            else if (!Looks.HasMoustache)
                ClosedMouth(MathF.Max(smile, KEEN));
        }

        using (mesh.Joint(Bones.JOY))
        using (mesh.At(Size(HIDDEN)))
        {
            FlatEyes(eyes);
            FlatBrows(FIERCE, hair);
            Laugh(1);
        }

        using (mesh.Joint(Bones.HURT))
        using (mesh.At(Size(HIDDEN)))
        {
            ClosedEyes();
            FlatBrows(20, hair);
            Outcry();
        }
    }

    /// <summary>Head, chin, ears and hair. The cheeks are the widest part, as on the cards.</summary>
    private void PlainSkull(Vector3 hair)
    {
        Vector3 jaw = Looks.Beard ?? Skin;
        using (Looks.Beard == null ? SkinPaint(isJaw: !Looks.HasLashes && !Looks.HasMoustache) : HairPaint())
            mesh.Lathe(s_Jaw, 16, jaw * .94f, jaw * .98f);
        SideHair(hair);
        using MeshBuilder.Scope skin = SkinPaint();
        mesh.Lathe(s_Crown, 16, Skin, Skin * 1.02f, Skin * 1.04f);
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope place = mesh.At(TurnY(side * 15) * Move(side * .212f, -.022f, .012f));
            Oval(.026f, .046f, Skin * .92f, 5);
        }
    }

    /// <summary>A ring around temples and neck, open at the face. Below hats, bare heads with ears would be those of bears.</summary>
    private void SideHair(Vector3 colour)
    {
        const int parts = 8;
        using MeshBuilder.Scope paint = HairPaint();
        Vector3 At(int part, float radius, float y)
        {
            float angle = float.Lerp(-FRINGE, 180 + FRINGE, part / (float)parts);
            return V(Cos(angle) * radius, y, -Sin(angle) * radius);
        }

        for (int i = 0; i < parts; i++)
        {
            float low = i is 0 or parts - 1 ? -.035f : -.085f;
            Quad(At(i + 1, .220f, low), At(i, .220f, low), At(i, .212f, .10f), At(i + 1, .212f, .10f), colour);
        }
    }

    /// <summary>Eyes are all that is left of a face from afar. Their whites tell people from animals, most of all on dark skin.</summary>
    private void FlatEyes(float eyes)
    {
        float height = eyes * Looks.Eyes.Y * (1 - .25f * Looks.Lids);
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope essential = mesh.Essential(), eye = Eye(side, .011f);
            using (mesh.Glowing(EYE_LIGHT))
                Oval(.049f * Looks.Eyes.X, .058f * height, White);
            using (mesh.Glowing(INK_LIGHT))
            using (mesh.At(side * -.006f, -.004f, .004f))
                Oval(.029f * Looks.Eyes.X, .046f * height, Ink, 6);
        }
    }

    /// <summary>Screwed up, as two angles that point to the nose.</summary>
    private void ClosedEyes()
    {
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope essential = mesh.Essential(), eye = Eye(side, .011f), glow = mesh.Glowing(INK_LIGHT);
            foreach (int half in BothSides)
            {
                using (mesh.At(TurnZ(side * half * 28) * Move(side * .004f, half * .017f, 0)))
                    Stroke(.040f, .020f, Ink);
            }
        }
    }

    private void FlatBrows(float brow, Vector3 hair)
    {
        using MeshBuilder.Scope essential = mesh.Essential(MOOD_RESOLUTION), glow = mesh.Glowing(DAYLIGHT), paint = HairPaint();
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope eye = Eye(side, .012f);
            mesh.At(TurnZ(side * -brow * .9f) * Move(side * .004f, .080f, .006f));
            Stroke(.042f * Looks.Brows.X, .025f * Looks.Brows.Y, hair * .7f);
        }
    }

    /// <summary>Lenses are paler than on cards, and show pupils: dark ones would be holes in the face.</summary>
    private void FlatGlasses(Vector3 frame, Vector3 lens, float shine)
    {
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope essential = mesh.Essential(), eye = Eye(side, .016f);
            using (mesh.Glowing(INK_LIGHT))
                Oval(.058f, .060f, frame);
            mesh.At(0, 0, .004f);
            using (mesh.Glowing(shine))
                Oval(.043f, .045f, Mix(lens, White, .5f));
            using (mesh.Glowing(INK_LIGHT))
            using (mesh.At(side * -.005f, -.003f, .004f))
                Oval(.019f, .027f, Ink, 5);
        }

        using MeshBuilder.Scope kept = mesh.Essential(MOOD_RESOLUTION), bridge = mesh.At(0, .010f, .198f);
        Stroke(.022f, .016f, frame);
    }

    private void FlatNose()
    {
        using MeshBuilder.Scope essential = mesh.Essential(MOOD_RESOLUTION), skin = SkinPaint();
        float wide = .028f * Looks.Nose.X, low = -.050f * (.5f + .5f * Looks.Nose.Y);
        Vector3 top = V(0, .005f, .160f), tip = V(0, low + .008f, .160f + .036f * Looks.Nose.Z);
        Vector3 left = V(-wide, low, .160f), right = V(wide, low, .160f);
        mesh.Triangle(top, left, tip, Skin * .96f);
        mesh.Triangle(top, tip, right, Skin * .84f);
        mesh.Triangle(left, right, tip, Skin * .72f);
    }

    private void FlatCheeks()
    {
        foreach (int side in BothSides)
        {
            using MeshBuilder.Scope essential = mesh.Essential(MOOD_RESOLUTION), skin = SkinPaint(), cheek = mesh.At(TurnY(side * 36) * Move(side * .122f, -.062f, .157f));
            Oval(.034f, .022f, Mix(Skin, s_Blush, .42f), 6);
        }
    }

    /// <param name="smile">Below 0 the corners hang.</param>
    private void ClosedMouth(float smile)
    {
        using MeshBuilder.Scope essential = mesh.Essential(MOOD_RESOLUTION), glow = mesh.Glowing(INK_LIGHT), mouth = mesh.At(FlatMouth);
        foreach (int side in BothSides)
        {
            using (mesh.At(TurnZ(side * 22 * smile) * Move(side * .022f, 0, 0)))
                Stroke(.025f, .019f, Lips ?? Skin * .3f);
        }
    }

    /// <summary>An open mouth with teeth.</summary>
    private void Laugh(float open)
    {
        using MeshBuilder.Scope essential = mesh.Essential(MOOD_RESOLUTION), mouth = mesh.At(FlatMouth);
        float wide = .066f * Looks.Mouth, narrow = .55f * wide, low = .024f - .066f * open;
        Vector3 left = V(-wide, .024f, 0), right = V(wide, .024f, 0), lowLeft = V(-narrow, low, 0), lowRight = V(narrow, low, 0);
        using (mesh.Glowing(INK_LIGHT))
            Quad(left, lowLeft, lowRight, right, Lips ?? Skin * .28f);
        using (mesh.Glowing(DAYLIGHT))
        using (mesh.At(0, 0, .003f))
            Quad(V(-.78f * wide, .019f, 0), V(-.65f * wide, .002f, 0), V(.65f * wide, .002f, 0), V(.78f * wide, .019f, 0), Paper);
    }

    private void Outcry()
    {
        using MeshBuilder.Scope essential = mesh.Essential(MOOD_RESOLUTION), glow = mesh.Glowing(INK_LIGHT), mouth = mesh.At(FlatMouth);
        Oval(.034f, .034f, Lips ?? Skin * .24f);
    }

    /// <summary>Origin in the middle of an eye, in front of all hair and turned up towards the camera of battles.</summary>
    private MeshBuilder.Scope Eye(int side, float forward)
    {
        (float turn, Vector3 place) = (14, V(.066f * Looks.Gap, .004f, .178f));
        return mesh.At(TurnX(-9) * TurnY(side * turn) * Move(side * place.X, place.Y, place.Z + forward));
    }

    /// <summary>Pockets with buttons, of which cards have small ones.</summary>
    private void FlatPockets()
    {
        foreach (int side in BothSides)
        {
            using (mesh.At(TurnY(side * 28)))
            using (Badge(0, .53f, .242f))
            {
                Stroke(.062f, .085f, Coat * .72f);
                mesh.At(0, .022f, .004f);
                Stroke(.062f, .036f, Coat * 1.3f);
            }
        }
    }

    /// <summary>Origin of something flat on the chest, which is kept while one can see it.</summary>
    private MeshBuilder.Scope Badge(float x, float y, float z)
    {
        MeshBuilder.Scope scope = mesh.Essential(MOOD_RESOLUTION);
        mesh.At(x, y, z);
        return scope;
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
