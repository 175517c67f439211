using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Engine;

/// <summary>
/// Finds the faces visible to a camera that never rotates. Parts on their own joints may move into view, so they are always kept and never
/// occlude.
/// </summary>
internal sealed class ViewTrimmer
{
    private const float FAR = 30;

    private readonly TriangleTree m_Tree;
    private readonly List<Vector3> m_Cone;

    public ViewTrimmer(IEnumerable<Corner> still, Vector3 towardsCamera)
    {
        m_Tree = new TriangleTree([.. still]);
        m_Cone = MakeCone(towardsCamera);
    }

    public bool Sees(Corner a, Corner b, Corner c)
    {
        Vector3 m = (a.Position + b.Position + c.Position) / 3;
        ReadOnlySpan<Vector3> rim =
        [
            m, a.Position, b.Position, c.Position,
            (a.Position + b.Position) / 2, (b.Position + c.Position) / 2, (c.Position + a.Position) / 2,
        ];
        foreach (Vector3 point in rim)
        {
            if (IsInView(Vector3.Lerp(point, m, .08f) + a.Normal * .004f, a.Normal))
                return true;
        }

        return false;
    }

    private bool IsInView(Vector3 point, Vector3 normal)
    {
        foreach (Vector3 ray in m_Cone)
        {
            if (Vector3.Dot(ray, normal) > 0 && m_Tree.IsClear(point, ray, FAR))
                return true;
        }

        return false;
    }

    /// <summary>The range of directions to the camera from anywhere on the screen.</summary>
    private static List<Vector3> MakeCone(Vector3 towardsCamera)
    {
        Vector3 x = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, towardsCamera)), y = Vector3.Cross(towardsCamera, x);
        List<Vector3> cone = [towardsCamera];
        foreach ((float spread, int count) in new[] { (.22f, 6), (.46f, 10) })
        {
            for (int i = 0; i < count; i++)
            {
                float angle = i * 360f / count;
                cone.Add(Vector3.Normalize(towardsCamera + (x * Cos(angle) + y * Sin(angle) * .62f) * spread));
            }
        }

        return cone;
    }
}
