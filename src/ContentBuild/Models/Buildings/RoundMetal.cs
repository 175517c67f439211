namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Finds the metal tanks, domes and boilers of buildings. They are shaded as round, and the shader lets them shine. Brass and copper cover roofs, which
/// keep their tiles.
/// </summary>
internal static class RoundMetal
{
    /// <summary>The livery by which the shader knows it.</summary>
    public const float ROUND = .9f;

    /// <summary>The cosines of the angles between the faces of a round surface. Wider ones are edges, and narrower ones are flat.</summary>
    private const float SHARPEST = .8f, FLATTEST = .995f;

    /// <summary>Metres: corners that are closer are one.</summary>
    private const float SAME = .001f;

    /// <param name="metal">The livery of all metal.</param>
    /// <returns>Whether a corner belongs to round metal.</returns>
    public static Func<Corner, bool> Mark(List<Corner> corners, float metal)
    {
        int[] faces = [.. Enumerable.Range(0, corners.Count / 3).Where(face => IsCoolMetal(corners[face * 3], metal))];
        ILookup<(int, Vector3), Vector3> normals = faces.SelectMany(static face => Enumerable.Range(face * 3, 3))
            .ToLookup(i => PlaceOf(corners[i]), i => corners[i].Normal);
        foreach (int face in faces)
        {
            int[] own = [.. Enumerable.Range(face * 3, 3)];
            if (!own.All(i => normals[PlaceOf(corners[i])].Any(other => Vector3.Dot(other, corners[i].Normal) is > SHARPEST and < FLATTEST)))
                continue;
            foreach (int i in own)
                corners[i] = corners[i] with { Livery = ROUND };
        }

        return static corner => corner.Livery == ROUND;
    }

    private static bool IsCoolMetal(Corner corner, float metal) => corner.Glow == 0 && corner.Livery >= metal && corner.Colour.X < corner.Colour.Z;

    private static (int Joint, Vector3 Place) PlaceOf(Corner corner) => (corner.Joint, Vector3.Round(corner.Position / SAME));
}
