/*
 * Builds detailed sleeves, hands, legs and footwear from tubes and lofts around joint positions
 * that the caller supplies. UpperLeg and the two kinds of lower leg, LacedShoe and WorkBoot,
 * overlap at the knee so that it stays closed when bent. Both kinds first build the trousers
 * through TrouserLeg, then mark what follows as leather and finish with Laces and HeeledSole.
 * Girth, Suit and the colours of the figure steer the shapes, and the soles assume that the ground
 * is at a height of 0.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>Hands, trousers, shoes and boots as one sees them on pages.</content>
internal sealed partial class Figure
{
    /// <summary>How much a hand may point along what it holds.</summary>
    private const float STEEPEST = .8f;

    /// <summary>The outline of a sole: how wide it is at each distance from its heel, for a length of 1.</summary>
    private static readonly (float Along, float Half)[] s_Sole =
        [(0, .10f), (.03f, .17f), (.10f, .225f), (.25f, .225f), (.42f, .205f), (.62f, .25f), (.78f, .255f), (.90f, .205f), (.97f, .12f), (1, .05f)];

    /// <summary>A sleeve that bends in a curve, with folds on the inside of the elbow.</summary>
    private void CloseSleeve(Vector3 shoulder, Vector3 elbow, Vector3 wrist, float thick)
    {
        const int rings = 15;
        float wide = Suit ? 1.16f : 1.32f;
        // The control point of a quadratic curve. It is chosen so that halfway along, the sleeve
        // is three quarters of the way from the middle between shoulder and wrist to the elbow,
        // which rounds the bend. Shoulder and elbow must differ, or the direction of the top is
        // undefined.
        Vector3 control = elbow * 1.5f - (shoulder + wrist) / 4, top = Vector3.Normalize(shoulder - elbow);
        var way = new (Vector3, float)[rings + 4];
        // Three rings close the shoulder as a dome: they sit .9, .78 and .45 of the sleeve's
        // radius beyond the joint, and have .12, .5 and .87 of that radius. The minimum keeps the
        // first from shrinking to a point.
        for (int i = 0; i < 3; i++)
            way[i] = (shoulder + top * thick * wide * Cos(i * 30) * .9f, thick * wide * MathF.Max(Sin(i * 30), .12f));
        for (int i = 0; i <= rings; i++)
        {
            float share = (float)i / rings, fromBend = share - .52f, rest = 1 - share;
            Vector3 place = shoulder * rest * rest + control * 2 * share * rest + wrist * share * share;
            // The sleeve narrows to 1.10 over the first two thirds. The cosine adds folds of up to
            // 5.5%, one for every .16 of the length, and the exponential fades them out away from
            // .52, near the elbow.
            float size = float.Lerp(wide, 1.10f, MathF.Min(share * 1.5f, 1)) + .055f * Cos(fromBend * 2300) * MathF.Exp(-fromBend * fromBend * 40);
            way[i + 3] = (place, thick * size);
        }

        mesh.Tube(Sleeves ?? Coat, LIMB_SIDES, way);
    }

    /// <summary>A palm, four fingers around what it holds, and the thumb across them.</summary>
    /// <param name="held">The direction of what it holds.</param>
    /// <param name="reach">That of the forearm.</param>
    private void Fist(Vector3 hand, Vector3 held, Vector3 reach, int side, Vector3 colour)
    {
        float along = Vector3.Dot(held, reach);
        if (MathF.Abs(along) > STEEPEST)
            held = Vector3.Normalize(held - reach * (along - MathF.CopySign(STEEPEST, along)));
        // Taking from the forearm's direction its part along the held thing leaves a front that is
        // square to it. These become the axes of the hand: x is inner, y runs along the held
        // thing, z is front. The sign of side mirrors x, so the same coordinates serve both hands.
        Vector3 front = Vector3.Normalize(reach - held * Vector3.Dot(held, reach)), inner = Vector3.Cross(held, front) * -side;
        using MeshBuilder.Scope place = mesh.At(new Matrix4x4(
            inner.X, inner.Y, inner.Z, 0, held.X, held.Y, held.Z, 0, front.X, front.Y, front.Z, 0, hand.X, hand.Y, hand.Z, 1));
        mesh.Pebble(V(-.010f, -.002f, .002f), V(.050f, .062f, .056f), colour, 2.6f, 12, 8);
        for (int i = 0; i < 4; i++)
        {
            // The fingers are .0285 apart along the held thing, from .034 down to -.0515. The
            // middle two reach 4% farther, and the last is thinner.
            float y = .034f - .0285f * i, size = i == 3 ? .88f : 1, length = i is 1 or 2 ? 1.04f : 1;
            mesh.Tube(colour * 1.02f, 5, (V(-.046f, y, .012f), .010f), (V(-.040f, y, .030f), .0175f * size), (V(-.020f, y, .058f * length), .0185f * size),
                (V(.014f, y, .070f * length), .0185f * size), (V(.044f, y, .056f), .018f * size), (V(.056f, y, .028f), .017f * size),
                (V(.050f, y, .006f), .0165f * size), (V(.038f, y, -.004f), .009f));
        }

        // The thumb starts behind the palm and comes round to the front, where it ends at y =
        // .024, across the first finger.
        mesh.Tube(colour * 1.05f, 6, (V(.006f, .044f, -.038f), .012f), (V(.026f, .050f, -.028f), .022f), (V(.050f, .052f, .002f), .0225f),
            (V(.062f, .046f, .030f), .0205f), (V(.058f, .036f, .056f), .019f), (V(.046f, .028f, .070f), .015f), (V(.038f, .024f, .076f), .006f));
    }

    /// <summary>Trousers over a joint of a leg. Pressed ones have a crease at the front.</summary>
    private void TrouserLeg(Vector3 colour, params ReadOnlySpan<(Vector3 Place, float Radius)> way)
    {
        const int sides = 30;
        float crease = Suit ? .085f : 0;
        var sections = new Vector3[way.Length][];
        for (int i = 0; i < way.Length; i++)
        {
            (Vector3 place, float radius) = way[i];
            // The high power confines the crease to a few points about 90 degrees. With steps of
            // 12 degrees the peak falls on 84 and 96, which stand out by about 7.5%. Without the
            // maximum, the even power would make a second crease at the back, where the sine is
            // negative.
            sections[i] = [.. Enumerable.Range(0, sides).Select(side => 360f * side / sides)
                .Select(turn => place + Around(turn, radius * (1 + crease * MathF.Pow(MathF.Max(Sin(turn), 0), 22))))];
        }

        mesh.Loft(sections, colour);
    }

    /// <summary>
    /// Goes on for .045 below the knee while narrowing to .055, so its end is hidden in the lower
    /// leg, which in turn starts narrow .03 above the knee.
    /// </summary>
    private void UpperLeg(Vector3 hip, Vector3 knee) => TrouserLeg(Trousers, (hip, .086f * Girth), (Vector3.Lerp(hip, knee, .5f), .0845f * Girth),
        (knee, .080f * Girth), (knee - V(0, .022f, 0), .078f * Girth), (knee - V(0, .045f, 0), .055f * Girth));

    /// <summary>Trousers with a turn-up, which fall on a laced shoe with a toe cap.</summary>
    private void LacedShoe(Vector3 knee, Vector3 foot)
    {
        float leg = .076f * Girth;
        Vector3 ankle = foot - V(0, 0, .008f);
        TrouserLeg(Trousers, (knee + V(0, .03f, 0), leg * .78f), (knee + V(0, .008f, 0), leg * 1.02f), (knee - V(0, .03f, 0), leg * 1.05f),
            (ankle + V(0, .046f, 0), leg * 1.04f), (ankle + V(0, .036f, 0), leg * 1.07f), (ankle + V(0, .030f, 0), leg));
        // The turn-up starts at the surface of the trousers, goes down outside them and returns
        // inwards at the bottom, so that the hem looks thick from below.
        TrouserLeg(Trousers * .93f, (ankle + V(0, .046f, 0), leg), (ankle + V(0, .044f, 0), leg * 1.13f), (ankle + V(0, .010f, 0), leg * 1.17f),
            (ankle + V(0, .006f, 0), leg * 1.12f), (ankle + V(0, .010f, 0), leg * .9f));

        using MeshBuilder.Scope leather = Made(Fabric.Leather);
        mesh.Pebble(foot + V(0, -.014f, .040f), V(.068f, .050f, .126f), Boots * 1.1f, 2.3f, 11, 7, Boots * 1.3f);
        mesh.Pebble(foot + V(0, -.020f, .118f), V(.067f, .042f, .064f), Boots * 1.35f, 2.4f, 11, 7, Boots * 1.6f);
        Laces(foot, 2, Boots * 2 + V(.1f, .1f, .1f));
        HeeledSole(foot, .275f, Boots * .55f);
    }

    /// <summary>Trousers in a boot with folds at the ankle, a turned-down top, a strap and a thick sole.</summary>
    private void WorkBoot(Vector3 knee, Vector3 foot)
    {
        // The minimum applies to a Girth below about .97 and keeps the boot from becoming too thin
        // for the foot, whose size is fixed.
        float leg = MathF.Max(.072f, .074f * Girth);
        // The trousers bulge at .118, just above the rim at .106, and end inside the boot at .06.
        TrouserLeg(Trousers, (knee + V(0, .03f, 0), leg * .8f), (knee + V(0, .006f, 0), leg * 1.07f), (Up(.135f), leg * 1.16f), (Up(.118f), leg * 1.22f),
            (Up(.10f), leg * 1.1f), (Up(.06f), leg * .9f));
        using MeshBuilder.Scope leather = Made(Fabric.Leather);
        mesh.Pebble(foot + V(0, -.006f, .036f), V(.076f, .062f, .122f), Boots * .95f, 2.4f, 11, 7, Boots * 1.15f);
        mesh.Pebble(foot + V(0, -.014f, .108f), V(.075f, .050f, .070f), Boots * 1.12f, 2.5f, 11, 7, Boots * 1.4f);
        mesh.Tube(Boots * 1.05f, LIMB_SIDES, (foot - V(0, .01f, 0), leg), (Up(.010f), leg * 1.08f), (Up(.020f), leg * 1.02f), (Up(.034f), leg * 1.10f),
            (Up(.044f), leg * 1.04f), (Up(.08f), leg * 1.08f));
        // The top rises outside the shaft to .106, then turns in and down to .090, so one sees a
        // thick rim and no open edge.
        mesh.Tube(Boots * 1.4f, LIMB_SIDES, (Up(.054f), leg * 1.06f), (Up(.056f), leg * 1.22f), (Up(.066f), leg * 1.29f), (Up(.096f), leg * 1.31f),
            (Up(.106f), leg * 1.24f), (Up(.104f), leg * 1.08f), (Up(.090f), leg));
        Laces(foot, 3, Boots * .45f);
        HeeledSole(foot, .285f, Boots * .42f);

        // A point on the line from foot to knee at this height above the foot, so the rings follow
        // a leaning shin. If the knee is .40 higher, .10 gives a share of .25. Knee and foot must
        // not be level.
        Vector3 Up(float height) => Vector3.Lerp(foot, knee, height / (knee.Y - foot.Y));
    }

    /// <summary>Rows of laces in front of the ankle.</summary>
    private void Laces(Vector3 foot, int rows, Vector3 colour)
    {
        using MeshBuilder.Scope cloth = Made(Fabric.Cloth);
        for (int i = 0; i < rows; i++)
        {
            // Each row is .006 lower and .015 farther forward than the one before, down the slope
            // of the instep.
            Vector3 middle = foot + V(0, .041f - .006f * i, .056f + .015f * i);
            mesh.Tube(colour, 3, (middle - V(.034f, .012f, 0), .004f), (middle - V(.016f, .001f, 0), .0055f), (middle + V(.016f, -.001f, 0), .0055f),
                (middle + V(.034f, -.012f, 0), .004f));
        }
    }

    /// <summary>A sole with a welt, and a heel below it.</summary>
    private void HeeledSole(Vector3 foot, float length, Vector3 colour)
    {
        // The middle of the sole is .038 in front of the ankle: with a length of .275, it runs
        // from .0995 behind to .1755 ahead.
        float back = foot.Z + .038f - length / 2;
        // Goes from heel to toe on one side and back on the other, using just the points of the
        // table within the range. The size scales the width alone.
        Vector2[] Outline(float from, float to, float size) =>
        [
            .. s_Sole.Where(point => point.Along >= from && point.Along <= to).Select(point => new Vector2(foot.X + point.Half * length * size, back + point.Along * length)),
            .. s_Sole.Reverse().Where(point => point.Along >= from && point.Along <= to)
                .Select(point => new Vector2(foot.X - point.Half * length * size, back + point.Along * length)),
        ];
        // The heights are absolute, as only X and Z of the foot are used, so the foot has to stand
        // on the ground. This welt is the widest layer.
        mesh.Prism(Outline(0, 1, 1.1f), .014f, .032f, .004f, colour, closed: true);
        // The range up to .3 ends at the table's point .25, and the front part below starts at
        // .62, which leaves the instep free. Both reach .002 into the welt.
        mesh.Prism(Outline(0, .3f, 1.04f), 0, .016f, 0, colour * .8f);
        mesh.Prism(Outline(.5f, 1, 1.0f), .004f, .016f, 0, colour * .8f);
    }
}
