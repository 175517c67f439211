using Ironvale.Game;

namespace Ironvale.ContentBuild.Models;

/// <summary>A small image of somebody's head as seen in battles, in which the pixels of the face are counted.</summary>
/// <param name="isFace">Indexed by joint.</param>
internal sealed class FaceView(Mesh figure, bool[] isFace)
{
    private const int SIZE = 72;

    /// <summary>Pixels per metre.</summary>
    private const float SCALE = 80;

    private static readonly Vector3 s_Right = Vector3.Normalize(Vector3.Cross(GameView.TowardsCamera, Vector3.UnitY)),
        s_Up = Vector3.Cross(s_Right, GameView.TowardsCamera);

    private readonly Rasterizer m_Image = new(SIZE, SIZE);
    private readonly bool[] m_Face = new bool[SIZE * SIZE];
    private readonly Vector3 m_Middle = FindMiddle(figure, isFace);

    /// <summary>Adds the parts that hang on these joints, and returns how many pixels of the face are seen then.</summary>
    public int Draw(bool[] joints)
    {
        int[] corners = figure.Triangles();
        for (int i = 0; i < corners.Length; i += 3)
        {
            int joint = JointOf(figure, corners[i]);
            if (joints[joint])
                m_Image.Fill(OnScreen(corners[i]), OnScreen(corners[i + 1]), OnScreen(corners[i + 2]), (pixel, _) => m_Face[pixel] = isFace[joint]);
        }

        return m_Face.Count(static pixel => pixel);
    }

    private static int JointOf(Mesh figure, int corner) => (int)figure.Uv2[corner].X;

    private static Vector3 FindMiddle(Mesh figure, bool[] isFace)
    {
        Vector3[] face = [.. figure.Vertices.Where((_, corner) => isFace[JointOf(figure, corner)])];
        return face.Aggregate(Vector3.Add) / face.Length;
    }

    private Vector3 OnScreen(int corner)
    {
        Vector3 place = (figure.Vertices[corner] - m_Middle) * SCALE;
        return new Vector3(SIZE / 2f + Vector3.Dot(place, s_Right), SIZE / 2f - Vector3.Dot(place, s_Up), -Vector3.Dot(place, GameView.TowardsCamera));
    }
}
