namespace Ironvale.Engine;

/// <summary>Turns the normals of flat faces into those of the round surface that they approximate.</summary>
internal static class RoundNormals
{
    /// <summary>The cosine of the angle between two faces above which their common edge stays sharp. Rods have five sides at least.</summary>
    private const float SHARP = .29f;

    /// <summary>The same for worked edges, which only bend towards a face that is so many times larger.</summary>
    private const float GENTLE = .82f, LARGER = 4;

    /// <summary>The same for polished faces.</summary>
    private const float CREASE = .79f;

    /// <summary>Corners that are closer than this are one, in metres.</summary>
    private const float SAME = .0005f;

    /// <param name="corners">Three for each face.</param>
    /// <param name="from">The first corner to change.</param>
    /// <param name="isWorked"><inheritdoc cref="MeshBuilder.Worked"/></param>
    public static void Apply(List<Corner> corners, int from, bool isWorked = false)
    {
        Vector3[] faces = [.. Enumerable.Range(0, corners.Count - from).Select(i => GetArea(corners, from + i / 3 * 3))];
        ILookup<(int, int, int, int), int> places = Enumerable.Range(0, faces.Length).ToLookup(i => GetPlace(corners[from + i]));
        for (int i = 0; i < faces.Length; i++)
        {
            Vector3 own = Vector3.Normalize(faces[i]), sum = Vector3.Zero;
            foreach (int other in places[GetPlace(corners[from + i])])
            {
                bool isLarger = !isWorked || faces[other].LengthSquared() > faces[i].LengthSquared() * LARGER * LARGER;
                if (Vector3.Dot(Vector3.Normalize(faces[other]), own) > (isLarger ? SHARP : GENTLE))
                    sum += faces[other];
            }

            corners[from + i] = corners[from + i] with { Normal = Vector3.Normalize(sum) };
        }
    }

    /// <summary>Returns the corners with round normals where <paramref name="isPolished"/>. All others keep theirs.</summary>
    public static List<Corner> Polish(List<Corner> corners, Func<Corner, bool> isPolished)
    {
        ILookup<(int, int, int, int), Vector3> places = Enumerable.Range(0, corners.Count).Where(i => isPolished(corners[i]))
            .ToLookup(i => GetPlace(corners[i]), i => GetArea(corners, i / 3 * 3));
        return [.. corners.Select(corner => isPolished(corner) ? corner with { Normal = GetRound(corner.Normal, places[GetPlace(corner)]) } : corner)];
    }

    private static Vector3 GetRound(Vector3 own, IEnumerable<Vector3> faces) => Vector3.Normalize(
        faces.Where(face => Vector3.Dot(Vector3.Normalize(face), own) > CREASE).Aggregate(own * .0001f, static (sum, face) => sum + face));

    /// <summary>The normal of a face, as long as the face is large.</summary>
    private static Vector3 GetArea(List<Corner> corners, int first) =>
        Vector3.Cross(corners[first + 1].Position - corners[first].Position, corners[first + 2].Position - corners[first].Position);

    private static (int, int, int, int) GetPlace(Corner corner)
    {
        Vector3 place = corner.Position / SAME;
        return (corner.Joint, (int)MathF.Round(place.X), (int)MathF.Round(place.Y), (int)MathF.Round(place.Z));
    }
}
