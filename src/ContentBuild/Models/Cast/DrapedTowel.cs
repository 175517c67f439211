using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// A bath towel around the neck, with both ends on the chest. It is laid on a finished figure and follows whatever that wears, so that neither
/// lapels nor straps come through.
/// </summary>
/// <param name="mesh">Has the figure.</param>
/// <param name="stripe">The colour of the bands at the ends.</param>
internal sealed class DrapedTowel(MeshBuilder mesh, Vector3 stripe)
{
    /// <summary>Sections from the nape to an end, and points across.</summary>
    private const int LENGTH = 30, WIDTH = 12;

    /// <summary>How often the cloth is smoothed, which lies over buttons without showing them.</summary>
    private const int SOFTNESS = 3;

    /// <summary>In metres: the thickness of the folded cloth, how much of that its borders have, and how high the folds are.</summary>
    private const float THICK = .028f, BORDER = .5f, FOLD = .006f;

    /// <summary>What sticks out farther than this above the body is worn above the towel.</summary>
    private const float HIGHEST = .12f;

    /// <summary>The distance of the shoulders from the middle of somebody of average girth.</summary>
    private const float SHOULDER = .19f;

    /// <summary>How far the sleeves count as a part of the shoulders.</summary>
    private const float SLEEVE = .15f;

    /// <summary>
    /// The way from the nape to an end: its middle, seen from the middle of the chest, and half of its width. Distances to the side are shares
    /// of that to the shoulder.
    /// </summary>
    private static readonly (Vector3 Middle, Vector3 Half)[] s_Way =
    [
        (V(0, .15f, -.12f), V(0, -.03f, -.035f)), (V(.34f, .15f, -.09f), V(.10f, -.03f, -.025f)), (V(.52f, .13f, -.01f), V(.20f, -.03f, 0)),
        (V(.54f, .10f, .09f), V(.25f, -.02f, 0)), (V(.53f, .03f, .15f), V(.29f, 0, 0)), (V(.52f, -.05f, .17f), V(.31f, 0, 0)),
        (V(.53f, -.19f, .18f), V(.32f, 0, 0)),
    ];

    private readonly Vector3 m_Chest = PlaceOf(mesh, Bones.HEAD) - V(0, .14f, 0);

    public void Lay()
    {
        Vector3 shoulder = PlaceOf(mesh, mesh.Joints.Any(static joint => joint.Name == Bones.ARMS) ? Bones.Hold(1) : Bones.Arm(1));
        Vector3[][] aims = Smooth([.. Enumerable.Range(-LENGTH, 2 * LENGTH + 1).Select(i => Aim(i / (float)LENGTH, shoulder.X))]);
        float[][] heights = Measure(aims, FindClothes(shoulder));
        using MeshBuilder.Scope body = mesh.On(Bones.BODY), round = mesh.Rounded();
        mesh.Loft([.. aims.Select((row, i) => Section(row, heights[i], i))], Colours());
    }

    private static Vector3 PlaceOf(MeshBuilder mesh, string joint) => mesh.Joints.First(known => known.Name == joint).Frame.Translation;

    /// <summary>Points across the towel, from the neck outwards.</summary>
    /// <param name="share">Of the way to the left end, or below 0 to the right one, which is a little shorter.</param>
    private static Vector3[] Aim(float share, float shoulder)
    {
        float way = MathF.Abs(share) * (s_Way.Length - (share < 0 ? 1.3f : 1));
        int from = Math.Min((int)way, s_Way.Length - 2);
        Vector3 size = V(share < 0 ? -shoulder : shoulder, 1, shoulder / SHOULDER);
        Vector3 middle = Vector3.Lerp(s_Way[from].Middle, s_Way[from + 1].Middle, way - from) * size;
        Vector3 half = Vector3.Lerp(s_Way[from].Half, s_Way[from + 1].Half, way - from) * size;
        return [.. Enumerable.Range(0, WIDTH).Select(i => middle + half * Across(i))];
    }

    /// <summary>From -1 at the neck to 1 at the outer border.</summary>
    private static float Across(int point) => point * 2f / (WIDTH - 1) - 1;

    private static Vector3[][] Smooth(Vector3[][] rows) =>
        [.. rows.Select((row, i) => i == 0 || i == rows.Length - 1 ? row : [.. row.Select((p, j) => (rows[i - 1][j] + p * 2 + rows[i + 1][j]) / 4)])];

    /// <summary>The triangles that the towel may lie on. What belongs to the head or the hands is above it.</summary>
    private (Vector3 A, Vector3 B, Vector3 C)[] FindClothes(Vector3 shoulder)
    {
        string[] names = [.. mesh.Joints.Select(static joint => joint.Name)];
        string[] arms = [.. BothSides.ToArray().SelectMany(static side => new[] { Bones.Arm(side), Bones.Hold(side) })];
        bool IsWorn(Corner corner) => names[corner.Joint] is Bones.BODY or Bones.SCARF
            || (arms.Contains(names[corner.Joint])
                && Vector3.Distance(corner.Position, shoulder * V(MathF.Sign(corner.Position.X), 1, 1)) < SLEEVE);
        return
        [
            .. mesh.Corners.Chunk(3).Where(face => face.All(IsWorn))
                .Select(face => (face[0].Position - m_Chest, face[1].Position - m_Chest, face[2].Position - m_Chest)),
        ];
    }

    /// <summary>The distance of the clothes from the middle of the chest. Cloth spans what is narrower than its threads are apart.</summary>
    private static float[][] Measure(Vector3[][] aims, (Vector3 A, Vector3 B, Vector3 C)[] clothes)
    {
        float[][] bare = [.. aims.AsParallel().AsOrdered().Select(row => row.Select(aim => Reach(aim, clothes)).ToArray())];
        float[][] cloth = Spread(Spread(bare, static near => near.Max()), static near => near.Max());
        for (int i = 0; i < SOFTNESS; i++)
            cloth = Spread(cloth, static near => near.Average());
        return cloth;
    }

    private static float[][] Spread(float[][] field, Func<IEnumerable<float>, float> join) =>
        [.. field.Select((row, i) => row.Select((_, j) => join(Near(i, field.Length).SelectMany(k => Near(j, WIDTH).Select(l => field[k][l]))))
            .ToArray())];

    private static IEnumerable<int> Near(int index, int count) =>
        Enumerable.Range(index - 1, 3).Select(near => Math.Clamp(near, 0, count - 1));

    private static float Reach(Vector3 aim, (Vector3 A, Vector3 B, Vector3 C)[] clothes)
    {
        float usual = aim.Length(), highest = usual * .8f;
        Vector3 way = aim / usual;
        foreach ((Vector3 a, Vector3 b, Vector3 c) in clothes)
        {
            Vector3 normal = Vector3.Cross(b - a, c - a);
            float distance = Vector3.Dot(normal, a) / Vector3.Dot(normal, way);
            if (!(distance > highest) || distance > usual + HIGHEST)
                continue;
            Vector3 hit = way * distance;
            if (IsLeft(a, b) && IsLeft(b, c) && IsLeft(c, a))
                highest = distance;

            bool IsLeft(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(to - from, hit - from), normal) >= 0;
        }

        return highest;
    }

    private Vector3[] Section(Vector3[] aims, float[] heights, int row)
    {
        bool isHem = row is 0 or 2 * LENGTH;
        Vector3 At(int i, float above) => m_Chest + Vector3.Normalize(aims[i]) * (heights[i] + above);
        return
        [
            .. Enumerable.Range(0, WIDTH).Select(i => At(i, isHem ? THICK * BORDER : Rise(Across(i)))),
            .. Enumerable.Range(0, WIDTH).Reverse().Select(i => At(i, -.004f)),
        ];
    }

    private static float Rise(float across) => THICK * float.Lerp(1, BORDER, MathF.Pow(across, 4)) + FOLD * Cos(across * 460);

    /// <summary>A broad and a narrow band at each end.</summary>
    private Vector3[] Colours() =>
    [
        .. Enumerable.Range(0, 2 * LENGTH).Select(static row => Math.Min(row, 2 * LENGTH - 1 - row))
            .SelectMany(fromHem => Enumerable.Repeat(fromHem is (> 0 and < 5) or 6 or 7 ? stripe : Paper, 2 * WIDTH)),
    ];
}
