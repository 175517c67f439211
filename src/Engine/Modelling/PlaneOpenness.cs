using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Engine;

/// <summary>
/// Replaces the ambient occlusion of each wall and roof by an even gradient across it. Where its corners differ, each of its triangles has a shade of its
/// own, and it looks like crumpled paper from nearby.
/// </summary>
internal static class PlaneOpenness
{
    /// <summary>What is more level keeps the shade at the foot of what stands on it.</summary>
    private const float LEVEL = .95f;

    /// <summary>Planes per metre and directions that can be told apart.</summary>
    private const float PLANES = 200, DIRECTIONS = 100;

    /// <param name="corners">Three for each face.</param>
    public static void Even(List<Corner> corners)
    {
        IEnumerable<IGrouping<(int, Vector3, float), int>> planes = Enumerable.Range(0, corners.Count / 3)
            .Where(face => corners[face * 3].Normal.Y < LEVEL && corners[face * 3].Glow == 0).GroupBy(face => PlaneOf(corners[face * 3]));
        foreach (IGrouping<(int, Vector3, float), int> plane in planes.ToList())
        {
            foreach (List<int> part in Connect(corners, plane))
                Even(corners, part);
        }
    }

    private static (int, Vector3, float) PlaneOf(Corner corner) =>
        (corner.Joint, Vector3.Round(corner.Normal * DIRECTIONS), MathF.Round(Vector3.Dot(corner.Normal, corner.Position) * PLANES));

    /// <summary>Returns the corners of faces that touch each other.</summary>
    private static List<List<int>> Connect(List<Corner> corners, IEnumerable<int> faces)
    {
        List<(HashSet<Vector3> Places, List<int> Corners)> parts = [];
        foreach (int face in faces)
        {
            int[] own = [face * 3, face * 3 + 1, face * 3 + 2];
            (HashSet<Vector3> Places, List<int> Corners) joined = ([.. own.Select(i => corners[i].Position)], [.. own]);
            foreach ((HashSet<Vector3> Places, List<int> Corners) part in parts.Where(part => part.Places.Overlaps(joined.Places)).ToList())
            {
                joined.Places.UnionWith(part.Places);
                joined.Corners.AddRange(part.Corners);
                parts.Remove(part);
            }

            parts.Add(joined);
        }

        return [.. parts.Select(static part => part.Corners)];
    }

    /// <summary>Fits a gradient to the occlusion of a plane's corners.</summary>
    private static void Even(List<Corner> corners, List<int> part)
    {
        if (part.Count == 3)
            return;
        Vector3 normal = corners[part[0]].Normal, middle = part.Aggregate(Vector3.Zero, (sum, i) => sum + corners[i].Position) / part.Count;
        Vector3 right = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) < .9f ? Vector3.UnitY : Vector3.UnitX, normal)), up = Vector3.Cross(normal, right);
        float mean = part.Average(i => corners[i].Openness), least = part.Min(i => corners[i].Openness), most = part.Max(i => corners[i].Openness);
        float xx = 0, xy = 0, yy = 0, xo = 0, yo = 0;
        foreach (int i in part)
        {
            (Vector2 place, float open) = (PlaceOf(i), corners[i].Openness - mean);
            (xx, xy, yy) = (xx + place.X * place.X, xy + place.X * place.Y, yy + place.Y * place.Y);
            (xo, yo) = (xo + place.X * open, yo + place.Y * open);
        }

        float size = xx * yy - xy * xy;
        if (size < 1e-8f)
            return;
        Vector2 slope = V(xo * yy - yo * xy, yo * xx - xo * xy) / size;
        foreach (int i in part)
            corners[i] = corners[i] with { Openness = Math.Clamp(mean + Vector2.Dot(slope, PlaceOf(i)), least, most) };

        Vector2 PlaceOf(int corner) => V(Vector3.Dot(corners[corner].Position - middle, right), Vector3.Dot(corners[corner].Position - middle, up));
    }
}
