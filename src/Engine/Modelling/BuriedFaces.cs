namespace Ironvale.Engine;

/// <summary>Removes faces that can never be seen because other parts on the same joint enclose them, such as a skull under a hat.</summary>
internal static class BuriedFaces
{
    private const float FAR = 30;

    /// <summary>A vertex that sees this much of the sky can't be enclosed.</summary>
    private const float CLEARLY_OPEN = .5f;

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

        Vector3 a = face[0].Position, b = face[1].Position, c = face[2].Position, middle = (a + b + c) / 3;
        foreach (Vector3 point in (ReadOnlySpan<Vector3>)[middle, a, b, c])
        {
            if (SeesOut(Vector3.Lerp(point, middle, .08f) + face[0].Normal * .002f, face[0].Normal, around, lowestView))
                return true;
        }

        return false;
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
