namespace Ironvale.Engine;

/// <summary>Clusters strongly emissive faces into points, one per 70 cm cell.</summary>
internal static class GlowFinder
{
    private const float WEAKEST = .68f;
    private const float CELL = .7f;
    private const float SMALLEST_AREA = .004f;

    public static List<GlowPoint> Find(IReadOnlyList<Corner> corners)
    {
        var cells = new Dictionary<(int, int, int, int Joint), (Vector3 Place, Vector3 Colour, float Area)>();
        for (int i = 0; i < corners.Count; i += 3)
        {
            Corner a = corners[i], b = corners[i + 1], c = corners[i + 2];
            if (a.Glow <= WEAKEST)
                continue;

            Vector3 middle = (a.Position + b.Position + c.Position) / 3, cell = middle / CELL;
            float area = Vector3.Cross(b.Position - a.Position, c.Position - a.Position).Length() / 2 * a.Glow;
            (int, int, int, int) key = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z), a.Joint);
            (Vector3 place, Vector3 colour, float sum) = cells.GetValueOrDefault(key);
            cells[key] = (place + middle * area, colour + a.Colour * area, sum + area);
        }

        return Share(
        [
            .. from cell in cells
               let area = cell.Value.Area
               where area > SMALLEST_AREA
               select new GlowPoint(cell.Value.Place / area, cell.Value.Colour / area, MathF.Min(.32f + 1.1f * MathF.Sqrt(area), 1.6f), cell.Key.Joint),
        ]);
    }

    /// <summary>Halos add up. Those that overlap share their light, or a row of lit panes would burn a white hole into the wall.</summary>
    private static List<GlowPoint> Share(List<GlowPoint> glows) =>
        [.. glows.Select(glow => glow with { Colour = glow.Colour / glows.Sum(other => Overlap(glow, other)) })];

    /// <returns>1 for the same place, 0 where the halos are apart.</returns>
    private static float Overlap(GlowPoint a, GlowPoint b) =>
        MathF.Max(1 - Vector3.Distance(a.Position, b.Position) / MathF.Max((a.Size + b.Size) * .5f, .01f), 0);
}
