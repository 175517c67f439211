using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>What one sees of clothes and hands only from nearby: pockets, buttons, collars, cuffs and fingers. Battles do without.</content>
internal sealed partial class Figure
{
    private void Tailoring()
    {
        if (Suit)
            Lapels();
        else
            Pockets();
    }

    /// <summary>The collar and the flapped pockets of a jersey or coat.</summary>
    private void Pockets()
    {
        using (mesh.At(Matrix4x4.CreateScale(Girth, 1, .84f * Girth)))
            mesh.Lathe([(.10f, .655f), (.150f, .645f), (.128f, .705f), (.09f, .715f)], 12, Coat * .8f);
        foreach (int side in BothSides)
        {
            using (mesh.At(TurnX(-4) * TurnY(side * 36) * Move(side * .108f * Girth, .405f, .148f * Girth)))
            {
                mesh.Box(0, 0, 0, .085f, .075f, .022f, Coat * .86f, .008f);
                mesh.Box(0, .058f, .004f, .097f, .028f, .026f, Coat * .72f, .008f);
                mesh.Ball(V(0, .070f, .020f), .009f, Brass, 6, 4);
            }
        }
    }

    /// <summary>The lapels, buttons and pockets of a jacket.</summary>
    private void Lapels()
    {
        float w = Girth;
        foreach (int side in BothSides)
        {
            using (mesh.At(TurnX(10) * TurnZ(side * -16) * Move(side * .068f * w, .53f, .137f * w)))
                mesh.Box(0, 0, 0, .040f, .155f, .024f, Coat * 1.3f, .008f);
            using (mesh.At(TurnX(10) * Move(side * .088f * w, .415f, .112f * w)))
                mesh.Box(0, 0, 0, .072f, .024f, .022f, Coat * .7f, .006f);
        }

        mesh.Ball(V(.012f, .425f, .124f * w), .011f, Brass, 6, 4);
        using (mesh.At(TurnX(10) * Move(.118f * w, .575f, .140f * w)))
            mesh.Box(0, 0, 0, .042f, .022f, .018f, Paper, .004f);
    }

    /// <summary>A bib on two straps, which lies on the jersey, above a short skirt.</summary>
    public void Apron(Vector3 colour)
    {
        using MeshBuilder.Scope upper = Upper();
        mesh.Loft([Outline.Section(.12f, (0, .265f), (.13f, .265f), (.115f, .35f), (0, .35f)),
            Outline.Section(.195f, (0, .265f), (.12f, .265f), (.105f, .35f), (0, .35f))], colour);
        LayOnJersey(0, .095f, .36f, .59f, colour);
        if (!Fine)
            return;
        foreach (int side in BothSides)
            LayOnJersey(side * .075f, .016f, .58f, .67f, colour);
    }

    /// <summary>A strip of cloth that follows the front of the jersey.</summary>
    private void LayOnJersey(float middle, float halfWidth, float bottom, float top, Vector3 colour)
    {
        const int steps = 4;
        Vector3 Point(int column, float y, float above)
        {
            float x = middle + halfWidth * (column * 2f / steps - 1), radius = JerseyRadius(y), across = x / Girth;
            return V(x, y, .84f * Girth * MathF.Sqrt(radius * radius - across * across) + above);
        }

        mesh.Loft([.. Enumerable.Range(0, steps + 1).Select(row => float.Lerp(bottom, top, (float)row / steps)).Select(y => (Vector3[])
        [
            .. Enumerable.Range(0, steps + 1).Select(column => Point(column, y, .010f)),
            .. Enumerable.Range(0, steps + 1).Select(column => Point(steps - column, y, -.02f)),
        ])], colour);
    }

    private static float JerseyRadius(float height)
    {
        int next = Math.Clamp(Array.FindIndex(s_Jersey, ring => ring.Y >= height), 1, s_Jersey.Length - 1);
        ((float from, float low), (float to, float high)) = (s_Jersey[next - 1], s_Jersey[next]);
        return float.Lerp(from, to, (height - low) / (high - low));
    }

    private void Cuff(Vector3 hand, Vector3 elbow, float thick)
    {
        Vector3 On(float share) => Vector3.Lerp(hand, elbow, share);
        mesh.Rod(On(.42f), On(.24f), thick * 1.16f, Coat * .78f, 10, bevel: .006f);
        mesh.Rod(On(.25f), On(.14f), thick * 1.02f, Suit ? Paper : Gloves * .85f, 10, bevel: .004f);
    }

    /// <summary>A fist around what it holds: four fingers and a thumb.</summary>
    /// <param name="reach">The direction of the forearm.</param>
    private void Fingers(Vector3 hand, Vector3 reach, int side)
    {
        Vector3 held = TwoHanded ? LeftHand - RightHand : Vector3.UnitY;
        Vector3 row = Vector3.Normalize(held - reach * Vector3.Dot(held, reach)), inner = Vector3.Cross(row, reach) * side;
        for (int i = 0; i < 4; i++)
        {
            Vector3 knuckle = hand + row * ((i - 1.5f) * .030f) + reach * .040f;
            mesh.Rod(knuckle - inner * .030f, knuckle + inner * .030f, .0185f, Gloves * (i % 2 == 0 ? 1.04f : .94f), 6, bevel: .006f);
        }

        mesh.Rod(hand + row * .040f - reach * .01f + inner * .030f, hand + row * .052f + reach * .045f + inner * .044f, .020f, Gloves, 6, bevel: .006f);
    }
}
