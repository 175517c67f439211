namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// Battles show people from high above, where chests, belts and legs shrink to a narrow strip below the chin. So all below their necks is larger there,
/// above all longer.
/// </summary>
internal static class Foreshortening
{
    /// <summary>The factors of the width, height and depth of squads and of heroes, who are larger anyway.</summary>
    private static readonly Vector3 s_Squad = new(1.08f, 1.14f, 1.08f), s_Hero = new(1.04f, 1.14f, 1.04f);

    /// <summary>What keeps its size and moves with its joint. Larger flags and shields would hide faces.</summary>
    private static readonly string[] s_Kept = [Bones.HEAD, Bones.Weapon(-1), Bones.Weapon(1)];

    /// <summary>Leaves all that has no hips as it is.</summary>
    /// <param name="m">The finished figure.</param>
    /// <param name="isHero">Whether it leads the others.</param>
    public static void Counter(MeshBuilder m, bool isHero)
    {
        if (m.Joints.All(static joint => joint.Name != Bones.HIPS))
            return;
        Vector3 size = isHero ? s_Hero : s_Squad;
        Vector3?[] shifts = new Vector3?[m.Joints.Count];
        for (int i = 0; i < shifts.Length; i++)
        {
            (string name, int parent, Matrix4x4 frame) = m.Joints[i];
            shifts[i] = s_Kept.Contains(name) ? frame.Translation * (size - Vector3.One) : parent < 0 ? null : shifts[parent];
        }

        m.Reshape((joint, place) => shifts[joint] is { } shift ? place + shift : place * size);
    }
}
