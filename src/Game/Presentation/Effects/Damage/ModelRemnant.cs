using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// The part by which a building's ruin is recognised: the gun, dish or drawer that used to move, or else the most colourful roof with all that
/// lies on it. It falls in one piece.
/// </summary>
internal sealed class ModelRemnant
{
    /// <summary>Metres: how far it may sink into the ground, and how high it lies above it.</summary>
    private const float SINK = .06f, LIFT = .02f;

    /// <summary>Metres.</summary>
    private const float FLAT = .36f;

    /// <summary>Degrees by which it is tilted towards the camera.</summary>
    private const float LEAN = 17;

    /// <summary>The part of the height of a fallen roof that a machine may reach, which nobody should take for one that still works.</summary>
    private const float MACHINE_HEIGHT = .7f;

    /// <summary>Shares of the building's size.</summary>
    private const float SEEN = .35f, LARGE = .4f, ROOF = .3f;

    private readonly Mesh m_Mesh;
    private readonly ModelPieces m_Pieces;
    private readonly HashSet<int> m_Own;
    private readonly Matrix4x4 m_Fall;
    private readonly int m_Roof;

    /// <param name="floor">The height on which it comes to rest.</param>
    /// <param name="highest">What it must not exceed.</param>
    public ModelRemnant(Model intact, ModelPieces pieces, float floor, float highest)
    {
        m_Mesh = intact.Whole;
        m_Pieces = pieces;
        HashSet<int>? moving = FindMoving(intact);
        m_Own = moving ?? FindRoof();
        m_Roof = moving == null && m_Own.Count > 0 ? m_Own.MaxBy(piece => pieces.BoundsOf(piece).Size.Length()) : -1;
        m_Fall = Fall(floor, moving != null ? float.Lerp(floor, highest, MACHINE_HEIGHT) : highest, canTopple: moving != null);
    }

    /// <summary>Whether it moved, and not the roof of a house.</summary>
    public bool IsMachine => m_Own.Count > 0 && m_Roof < 0;

    public bool Has(int piece) => m_Own.Contains(piece);

    /// <summary>Whether it is the roof itself, not something on it.</summary>
    public bool IsRoof(int piece) => piece == m_Roof;

    public Vector3 Move(Vector3 place) => Vector3.Transform(place, m_Fall);

    /// <summary>Returns null if nothing large moves.</summary>
    private HashSet<int>? FindMoving(Model intact)
    {
        int body = m_Mesh.Uv2.Min(static uv => (int)uv.X);
        int[] joints = [.. Enumerable.Range(0, intact.Joints.Count).Select(joint => TopJoint(intact.Joints, joint, body))];
        IGrouping<int, int>? largest = Enumerable.Range(0, m_Mesh.Vertices.Length).GroupBy(i => joints[(int)m_Mesh.Uv2[i].X])
            .Where(part => part.Key > body && !IsLoose(intact.Joints[part.Key].Name))
            .MaxBy(part => BoundsOf(part).Size.Length());
        return largest != null && IsTelling(BoundsOf(largest).Size) ? [.. largest.Select(m_Pieces.Of)] : null;
    }

    /// <summary>Doors, fans and other flat parts tell nothing.</summary>
    private bool IsTelling(Vector3 size) =>
        size.Length() > m_Mesh.Bounds.Size.X * LARGE && MathF.Min(size.X, MathF.Min(size.Y, size.Z)) > FLAT;

    /// <summary>Whether it is the contents of a store, or a flag.</summary>
    private static bool IsLoose(string joint) =>
        joint.StartsWith("bn_fill", StringComparison.Ordinal) || joint == FlagFurling.JOINT;

    /// <summary>The joint's ancestor right below the body, whose joint comes before all that move on it.</summary>
    private static int TopJoint(IReadOnlyList<ModelJoint> joints, int joint, int body)
    {
        while (joints[joint].Parent > body)
            joint = joints[joint].Parent;
        return joint;
    }

    private HashSet<int> FindRoof()
    {
        IGrouping<int, int>[] all = [.. Enumerable.Range(0, m_Mesh.Vertices.Length).GroupBy(m_Pieces.Of)];
        IGrouping<int, int>? roof = all.Where(part => m_Pieces.BoundsOf(part.Key).Min.Y > m_Mesh.Bounds.Size.Y * ROOF).MaxBy(ColourfulArea);
        if (roof == null)
            return [];
        Bounds under = m_Pieces.BoundsOf(roof.Key);
        return [.. all.Select(static part => part.Key).Where(piece => piece == roof.Key || LiesOn(m_Pieces.BoundsOf(piece), under))];
    }

    private static bool LiesOn(Bounds piece, Bounds roof) =>
        piece.Min.Y > roof.Min.Y && piece.Min.Y < roof.Max.Y + .1f && roof.Contains(piece.Center with { Y = roof.Center.Y });

    /// <summary>Large grey roofs count for little, and lit glass for nothing.</summary>
    private float ColourfulArea(IGrouping<int, int> piece)
    {
        Vector3 size = m_Pieces.BoundsOf(piece.Key).Size;
        float colourful = piece.Average(i =>
        {
            Color color = m_Mesh.Colors[i];
            bool isLit = m_Mesh.Uv[i].X > 0;
            return isLit ? 0 : MathF.Max(color.R, MathF.Max(color.G, color.B)) - MathF.Min(color.R, MathF.Min(color.G, color.B));
        });
        return MathF.Min(size.X * size.Z, MathF.Pow(m_Mesh.Bounds.Size.X * SEEN, 2)) * colourful * colourful;
    }

    private IEnumerable<Vector3> FindPlaces() =>
        Enumerable.Range(0, m_Mesh.Vertices.Length).Where(i => Has(m_Pieces.Of(i))).Select(i => m_Mesh.Vertices[i]);

    private Bounds BoundsOf(IEnumerable<int> vertices) => Bounds.Of(vertices.Select(i => m_Mesh.Vertices[i]));

    /// <param name="canTopple">Lays what was upright on its back, so that the camera sees its front.</param>
    private Matrix4x4 Fall(float floor, float highest, bool canTopple)
    {
        Vector3[] places = [.. FindPlaces()];
        Bounds upright = Bounds.Of(places);
        Vector3 size = upright.Size;
        bool topples = canTopple && size.Y > .7f * MathF.Max(size.X, size.Z);
        Matrix4x4 fall = ModelMaths.Move(-upright.Center) * TurnX(topples ? 70 : -LEAN) * TurnZ(LEAN);
        Bounds lying = Bounds.Of(places.Select(place => Vector3.Transform(place, fall)));
        float squash = MathF.Min(1, (highest - floor + SINK) / MathF.Max(lying.Size.Y, .01f));
        float height = MathF.Min(highest - lying.Max.Y * squash, floor + LIFT - lying.Min.Y * squash);
        return fall * Matrix4x4.CreateScale(1, squash, 1) * ModelMaths.Move(upright.Center.X * .5f, height, upright.Center.Z * .5f);
    }
}
