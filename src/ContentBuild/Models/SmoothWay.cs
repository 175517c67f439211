namespace Ironvale.ContentBuild.Models;

/// <summary>Curves for what is bent, such as ribbons and handles.</summary>
internal static class SmoothWay
{
    /// <summary>The points of a smooth curve through all of these.</summary>
    /// <param name="steps">The pieces between each two of them.</param>
    public static IEnumerable<Vector3> Through(Vector3[] places, int steps)
    {
        for (int i = 0; i < (places.Length - 1) * steps; i++)
        {
            (int piece, float share) = (i / steps, i % steps / (float)steps);
            Vector3 from = places[piece], to = places[piece + 1];
            Vector3 before = piece > 0 ? places[piece - 1] : from, after = piece + 2 < places.Length ? places[piece + 2] : to;
            Vector3 bend = 2 * before - 5 * from + 4 * to - after + share * (3 * (from - to) + after - before);
            yield return from + share / 2 * (to - before + share * bend);
        }

        yield return places[^1];
    }
}
