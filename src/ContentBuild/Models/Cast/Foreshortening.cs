namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// Battles show people from high above, where chests, belts and legs shrink to a narrow strip below the chin. So all below their necks is larger there, above all longer.
/// </summary>
internal static class Foreshortening
{
    /// <summary>The factor of the height of their bodies.</summary>
    private const float LENGTH = 1.22f;

    /// <summary>The same for their width and depth, so that arms and what they hold stand out beside the head.</summary>
    private const float BREADTH = 1.1f;

    /// <summary>Leaves all that has no neck as it is.</summary>
    public static void Counter(MeshBuilder m)
    {
        int head = m.Joints.ToList().FindIndex(static joint => joint.Name == Bones.HEAD);
        if (head < 0 || m.Joints.All(static joint => joint.Name != Bones.HIPS))
            return;
        float rise = m.Joints[head].Frame.Translation.Y * (LENGTH - 1);
        bool[] isOnHead = new bool[m.Joints.Count];
        for (int i = head; i < isOnHead.Length; i++)
            isOnHead[i] = i == head || (m.Joints[i].Parent is >= 0 and var parent && isOnHead[parent]);
        m.Reshape((joint, place) => isOnHead[joint] ? place with { Y = place.Y + rise } : place * new Vector3(BREADTH, LENGTH, BREADTH));
    }
}
