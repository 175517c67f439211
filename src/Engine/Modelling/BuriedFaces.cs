namespace Ironvale.Engine;

/// <summary>Removes faces that can never be seen because other parts on the same joint enclose them, such as a skull under a hat.</summary>
internal static class BuriedFaces
{
    private const float FAR = 30;

    /// <summary>A vertex that sees this much of the sky can't be enclosed.</summary>
    private const float CLEARLY_OPEN = .5f;

    /// <summary>Metres between the examined points of a face. Cuffs closely enclose all but a few centimetres of sleeves.</summary>
    private const float POINT_DISTANCE = .025f;

    /// <summary>The most parts into which the edges of a large face are divided for it.</summary>
    private const int MOST_STEPS = 6;

    /// <param name="corners">Three for each face.</param>
    /// <param name="lowestView">The sine of the lowest elevation from which the model is seen.</param>
    public static List<Corner> Remove(List<Corner> corners, float lowestView = -1)
    {
        Dictionary<int, TriangleTree> trees = corners.GroupBy(c => c.Joint).ToDictionary(joint => joint.Key, joint => new TriangleTree([.. joint]));
        return [.. corners.Chunk(3).Where(face => IsOpen(face, trees[face[0].Joint], lowestView)).SelectMany(face => face)];
    }

    private static bool IsOpen(Corner[] face, TriangleTree around, float lowestView)
    {
        if (lowestView <= -1 && face.Any(corner => corner.Openness > CLEARLY_OPEN))
            return true;

        Vector3 a = face[0].Position, ab = face[1].Position - a, ac = face[2].Position - a, middle = a + (ab + ac) / 3;
        float longest = MathF.Max(MathF.Max(ab.Length(), ac.Length()), (ab - ac).Length());
        int steps = Math.Clamp((int)MathF.Ceiling(longest / POINT_DISTANCE), 1, MOST_STEPS);
        for (int i = 0; i <= steps; i++)
        {
            for (int j = 0; j <= steps - i; j++)
            {
                Vector3 point = a + (ab * i + ac * j) / steps;
                if (SeesOut(Vector3.Lerp(point, middle, .08f) + face[0].Normal * .002f, face[0].Normal, around, lowestView))
                    return true;
            }
        }

        return SeesOut(middle + face[0].Normal * .002f, face[0].Normal, around, lowestView);
    }

    private static bool SeesOut(Vector3 point, Vector3 normal, TriangleTree around, float lowestView)
    {
        var fan = new RayFan(normal);
        for (int i = 0; i < RayFan.COUNT; i++)
        {
            if (fan[i].Y >= lowestView && around.IsClear(point, fan[i], FAR))
                return true;
        }

        return false;
    }
}
