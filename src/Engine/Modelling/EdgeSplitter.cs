/*
 * Halves triangles until none has an edge above the given length. Split takes corners in threes
 * and keeps unfinished triangles on a stack, so both halves are measured again. LongestFirst turns
 * each triangle so that the edge to cut lies between its first two corners.
 */
namespace Ironvale.Engine;

/// <summary>Splits long edges, so that baked shading has enough vertices.</summary>
internal static class EdgeSplitter
{
    public static List<Corner> Split(IReadOnlyList<Corner> corners, float longest)
    {
        var done = new List<Corner>(corners.Count * 2);
        var open = new Stack<(Corner A, Corner B, Corner C)>();
        for (int i = 0; i < corners.Count; i += 3)
        {
            open.Push((corners[i], corners[i + 1], corners[i + 2]));
            while (open.TryPop(out (Corner A, Corner B, Corner C) t))
            {
                // Only the longest edge is halved, so that neighbours sharing it split at the same point.
                (Corner a, Corner b, Corner c) = LongestFirst(t.A, t.B, t.C);
                if (Vector3.Distance(a.Position, b.Position) <= longest)
                {
                    // Adds the corners in the order of t, not the turned one, so an unsplit face
                    // keeps its first corner.
                    done.AddRange([t.A, t.B, t.C]);
                    continue;
                }

                // Normal, Glow, Livery and the other fields not listed here are copied from a, not
                // averaged.
                Corner middle = a with
                {
                    Position = (a.Position + b.Position) / 2, Colour = (a.Colour + b.Colour) / 2, Sway = (a.Sway + b.Sway) / 2,
                };
                open.Push((a, middle, c));
                open.Push((middle, b, c));
            }
        }

        return done;
    }

    /// <summary>
    /// Rotates the corners without swapping two, which preserves the winding; lengths ab 1, bc 3,
    /// ca 2 give (b, c, a).
    /// </summary>
    private static (Corner, Corner, Corner) LongestFirst(Corner a, Corner b, Corner c)
    {
        float ab = Vector3.Distance(a.Position, b.Position);
        float bc = Vector3.Distance(b.Position, c.Position);
        float ca = Vector3.Distance(c.Position, a.Position);
        if (ab >= bc && ab >= ca)
            return (a, b, c);
        return bc >= ca ? (b, c, a) : (c, a, b);
    }
}
