using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>The shape of heads. Head and chin are one surface: where two pass through each other, their edge would look torn.</content>
internal sealed partial class Figure
{
    private const float CHIN_SQUARENESS = 2.5f;

    /// <summary>How softly chin and cheeks run into each other in close-ups, as a fraction of their size.</summary>
    private const float BLEND = .45f;

    private static readonly Vector3 s_Head = V(.178f, .188f, .172f), s_ChinPlace = V(0, -.128f, .020f);

    /// <summary>Warms the lower half of a face, which only the blue sky lights: on pale skin, its grey would look like stubble.</summary>
    private static readonly Vector3 s_ChinTint = new(1.12f, .98f, .87f);

    /// <summary>Heads of the Concession are a little more rectangular.</summary>
    private float HeadSquareness => Suit ? 2.8f : 2.25f;

    private Vector3 ChinSize => V(.130f * Looks.Chin.X, .074f, .132f * Looks.Chin.Y);

    private void Skull()
    {
        (int sides, int rings, int jaw) = IsForBattle ? (20, 14, 4) : (40, 28, 8);
        mesh.Soften();
        Vector3[][] sections = [.. Enumerable.Range(0, rings + 1).Select(ring => 180f * ring / rings - 90).Select(up => (Vector3[])
            [.. Enumerable.Range(0, sides).Select(side => OnSkull(Around(360f * side / sides, Cos(up), Sin(up))))])];
        Vector3[] colours = [.. Enumerable.Range(0, rings * sides).Select(i => Skin * Mix(s_ChinTint, Vector3.One * 1.04f, i / sides / (rings - 1f)))];
        if (!IsForBattle)
        {
            using MeshBuilder.Scope skin = SkinPaint();
            mesh.Loft(sections, colours);
            return;
        }

        using (SkinPaint(isJaw: !Looks.HasLashes && !Looks.HasMoustache && Looks.Beard == null))
            mesh.Loft(sections[..(jaw + 1)], colours[..(jaw * sides)]);
        using (SkinPaint())
            mesh.Loft(sections[jaw..], colours[(jaw * sides)..]);
    }

    /// <summary>A layer on the skin from ear to ear, whose edge passes below the mouth.</summary>
    private void Beard(Vector3 colour)
    {
        const int sides = 48, rings = 9;
        Vector3 Point(int side, float share, float size)
        {
            float turn = 360f * side / sides, fromFront = MathF.Abs(turn - 90 - (turn > 270 ? 360 : 0));
            float edge = float.Lerp(-45, -6, Math.Clamp((fromFront - 24) / 30, 0, 1)), up = float.Lerp(-90, edge, share);
            return OnSkull(Around(turn, Cos(up), Sin(up))) * size;
        }

        using MeshBuilder.Scope paint = HairPaint();
        Vector3[] Ring(float share, float size) => [.. Enumerable.Range(0, sides).Select(side => Point(side, share, size))];
        mesh.Loft([.. Enumerable.Range(0, rings + 1).Select(ring => Ring((float)ring / rings, 1.055f)), Ring(1, .95f)], colour * 1.05f);
    }

    /// <summary>Returns the outermost point of head and chin in a direction from the middle of the head.</summary>
    private Vector3 OnSkull(Vector3 direction)
    {
        const float step = .001f;
        float far = .24f;
        while (far > step && !IsInHead(direction * far))
            far -= step;
        return direction * far;
    }

    private bool IsInHead(Vector3 place)
    {
        if (!IsForBattle)
            return GetDistance(place) < 1;
        Vector3 fromChin = place - s_ChinPlace;
        return MathF.Abs(place.Z) < GetDepth(place, s_Head, HeadSquareness)
            || (Looks.Chin.X > 0 && MathF.Abs(fromChin.Z) < GetDepth(fromChin, ChinSize, CHIN_SQUARENESS));
    }

    /// <summary>Returns the point on the front of the head at these coordinates.</summary>
    private Vector3 OnFace(float x, float y)
    {
        if (!IsForBattle)
            return OnCloseFace(x, y);
        Vector3 place = V(x, y, 0);
        float head = GetDepth(place, s_Head, HeadSquareness);
        float chin = Looks.Chin.X > 0 ? s_ChinPlace.Z + GetDepth(place - s_ChinPlace, ChinSize, CHIN_SQUARENESS) : 0;
        return V(x, y, MathF.Max(head, chin));
    }

    private Vector3 OnCloseFace(float x, float y)
    {
        float inside = 0, outside = .26f;
        for (int i = 0; i < 12; i++)
        {
            float middle = (inside + outside) / 2;
            (inside, outside) = IsInHead(V(x, y, middle)) ? (middle, outside) : (inside, middle);
        }

        return V(x, y, inside);
    }

    /// <summary>Returns how far a place is from the middle of the head, where 1 is the surface. Chin and cheeks run into each other there.</summary>
    private float GetDistance(Vector3 place)
    {
        float head = GetShare(place, s_Head, HeadSquareness);
        if (Looks.Chin.X == 0)
            return head;
        float chin = GetShare(place - s_ChinPlace, ChinSize, CHIN_SQUARENESS), near = MathF.Max(BLEND - MathF.Abs(head - chin), 0) / BLEND;
        return MathF.Min(head, chin) - near * near * BLEND / 4;
    }

    private static float GetShare(Vector3 place, Vector3 radii, float square) => MathF.Pow(
        MathF.Pow(MathF.Abs(place.X / radii.X), square) + MathF.Pow(MathF.Abs(place.Y / radii.Y), square) + MathF.Pow(MathF.Abs(place.Z / radii.Z), square),
        1 / square);

    /// <summary>Returns how far the surface of a pebble is in front of its middle there, or 0 beside it.</summary>
    private static float GetDepth(Vector3 place, Vector3 radii, float square)
    {
        float rest = 1 - MathF.Pow(MathF.Abs(place.X / radii.X), square) - MathF.Pow(MathF.Abs(place.Y / radii.Y), square);
        return radii.Z * MathF.Pow(MathF.Max(rest, 0), 1 / square);
    }
}
