/*
 * Builds the detailed jacket from one table of rings, s_Jacket, which both the shell and
 * everything on it depend on. CloseJacket lofts the rings, then lays shirt, tie, lapels and
 * pockets as thin strips. Lay asks GetJacketDepth where the front surface is and raises the cloth
 * above it by a given amount, so a change to the table moves the details along. Where strips
 * overlap, that amount decides which is on top. Rows of strips are given for average girth and
 * scaled by Girth.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>Jackets as one sees them on pages: everything on them follows their surface.</content>
internal sealed partial class Figure
{
    /// <summary>
    /// The exponent of the rounded rectangle that a ring follows: 2 would be an ellipse, and more
    /// is boxier. At 45 degrees, 3.4 pushes a point out by about 15%. Ring and GetJacketDepth have
    /// to share it, or the strips would leave the surface.
    /// </summary>
    private const float JACKET_SQUARENESS = 3.4f;

    /// <summary>The outline of a jacket: half its width and depth, and the height.</summary>
    private static readonly (float Width, float Depth, float Y)[] s_Jacket =
    [
        (.146f, .112f, .348f), (.158f, .126f, .350f), (.161f, .129f, .362f), (.150f, .121f, .410f), (.143f, .117f, .455f), (.147f, .119f, .51f),
        (.153f, .121f, .56f), (.158f, .118f, .625f), (.150f, .111f, .655f), (.130f, .099f, .680f), (.100f, .084f, .698f), (.06f, .06f, .708f),
    ];

    private void CloseJacket()
    {
        const int sides = 44;
        // The trousers reach up to .42, well inside the jacket, whose hem is at .348, so no gap
        // shows from below.
        mesh.Loft([Ring(.125f, .100f, .30f), Ring(.145f, .116f, .32f), Ring(.140f, .112f, .42f)], Trousers);
        mesh.Loft([.. s_Jacket.Select(ring => Ring(ring.Width, ring.Depth, ring.Y))], Coat);

        // Shirt and tie, below lapels that meet at the upper button.
        Lay(.004f, Paper, (.445f, -.002f, .002f), (.60f, -.060f, .060f), (.69f, -.080f, .080f));
        // The tie is at .011 between the shirt at .004 and the lapels at .015 and .017, which
        // therefore cover its edges. Its knot is at .018, above them all.
        Lay(.011f, Tie, (.462f, -.001f, .001f), (.492f, -.026f, .026f), (.630f, -.015f, .015f));
        Lay(.018f, Tie * 1.15f, (.624f, -.016f, .016f), (.640f, -.024f, .024f), (.672f, -.027f, .027f));
        Lay(.003f, Coat * .62f, (.353f, .004f, .0085f), (.445f, .001f, .0055f));
        foreach (int side in BothSides)
            JacketSide(side);
        using (Made(Fabric.Metal))
        {
            foreach (float y in (ReadOnlySpan<float>)[.438f, .388f])
                mesh.Pebble(V(-.010f, y, GetJacketDepth(-.010f, y) + .002f), V(.0125f, .0125f, .008f), Brass, 2, 10, 6);
        }

        Vector3[] Ring(float width, float depth, float y) => [.. Enumerable.Range(0, sides).Select(i =>
        {
            float x = Cos(i * 360f / sides), z = Sin(i * 360f / sides);
            // Stretches the unit direction until it meets the rounded rectangle. Cosine and sine
            // are never both 0, so the sum is positive and the negative power is finite.
            float size = MathF.Pow(MathF.Pow(MathF.Abs(x), JACKET_SQUARENESS) + MathF.Pow(MathF.Abs(z), JACKET_SQUARENESS), -1 / JACKET_SQUARENESS);
            return V(x * size * width * Girth, y, z * size * depth * Girth);
        })];
    }

    /// <summary>A notched lapel, the flap of a pocket, and on the left a handkerchief.</summary>
    private void JacketSide(int side)
    {
        Lay(.015f, Coat * 1.16f, side, (.445f, .001f, .010f), (.52f, .026f, .070f), (.585f, .048f, .108f), (.600f, .053f, .108f));
        // The collar starts at .604, just above the lapel's end at .600, and is narrower there,
        // .092 against .108. That step is the notch.
        Lay(.017f, Coat * 1.10f, side, (.604f, .054f, .092f), (.640f, .064f, .108f), (.688f, .070f, .112f));
        Lay(.009f, Coat * 1.10f, side, (.398f, .060f, .124f), (.404f, .056f, .128f), (.430f, .056f, .128f));
        Lay(.005f, Coat * .70f, side, (.430f, .056f, .128f), (.434f, .056f, .128f));
        if (side > 0)
            Lay(.012f, Paper, (.548f, .106f, .136f), (.566f, .108f, .134f), (.580f, .112f, .120f));
    }

    /// <summary>
    /// Returns how far forward the surface is at a point whose x already includes Girth. The y must
    /// not exceed the last ring's .708; below the first ring, that ring's size counts. For the
    /// upper button, y = .438 lies .62 of the way between the rings at .410 and .455, which gives a
    /// depth of about .1185 at a Girth of 1.
    /// </summary>
    private float GetJacketDepth(float x, float y)
    {
        int next = Math.Clamp(Array.FindIndex(s_Jacket, ring => ring.Y >= y), 1, s_Jacket.Length - 1);
        ((float width, float depth, float low), (float nextWidth, float nextDepth, float high)) = (s_Jacket[next - 1], s_Jacket[next]);
        float share = Math.Clamp((y - low) / (high - low), 0, 1), across = MathF.Abs(x) / (float.Lerp(width, nextWidth, share) * Girth);
        // At half the width this still leaves 97% of the depth, and at nine tenths 70%. Beyond the
        // edge the maximum with 0 gives a depth of 0 instead of the root of a negative number.
        return float.Lerp(depth, nextDepth, share) * Girth * MathF.Pow(MathF.Max(1 - MathF.Pow(across, JACKET_SQUARENESS), 0), 1 / JACKET_SQUARENESS);
    }

    private void Lay(float above, Vector3 colour, int side, params ReadOnlySpan<(float Y, float Inner, float Outer)> rows)
    {
        var own = new (float, float, float)[rows.Length];
        // Mirroring swaps the edges: with side -1, .001 and .010 become -.001 and -.010. Sorting
        // them keeps left before right, so sections run the same way round on both sides.
        for (int i = 0; i < own.Length; i++)
            own[i] = (rows[i].Y, MathF.Min(rows[i].Inner * side, rows[i].Outer * side), MathF.Max(rows[i].Inner * side, rows[i].Outer * side));
        Lay(above, colour, own);
    }

    /// <summary>A piece of cloth that follows the front of the jacket.</summary>
    /// <param name="above">How far its surface is above that of the jacket.</param>
    /// <param name="rows">Its edges at some heights, from the bottom to the top, for average girth.</param>
    private void Lay(float above, Vector3 colour, params ReadOnlySpan<(float Y, float Left, float Right)> rows)
    {
        const int columns = 6, steps = 4;
        List<Vector3[]> sections = [];
        // Rows are divided into four steps so that the cloth follows the curve between them. Three
        // rows give nine sections; the last one falls on the final row, where the next index is
        // clamped and the share is 0.
        for (int i = 0; i < (rows.Length - 1) * steps + 1; i++)
        {
            (float Y, float Left, float Right) low = rows[i / steps], high = rows[Math.Min(i / steps + 1, rows.Length - 1)];
            float share = i % steps / (float)steps, y = float.Lerp(low.Y, high.Y, share);
            float left = float.Lerp(low.Left, high.Left, share) * Girth, right = float.Lerp(low.Right, high.Right, share) * Girth;
            Vector3 Point(int column, float height)
            {
                float x = float.Lerp(left, right, column / (float)columns);
                return V(x, y, GetJacketDepth(x, y) + height);
            }

            // A closed ring of 14 points: seven on the outside from left to right, then seven
            // back, .01 below the jacket's surface. The sunken back gives the cloth visible edges
            // without a gap.
            sections.Add([.. Enumerable.Range(0, columns + 1).Select(column => Point(column, above)),
                .. Enumerable.Range(0, columns + 1).Select(column => Point(columns - column, -.01f))]);
        }

        mesh.Loft([.. sections], colour);
    }
}
