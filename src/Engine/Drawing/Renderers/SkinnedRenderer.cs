namespace Ironvale.Engine;

/// <summary>
/// Draws a model whose parts follow the child objects named after its joints. Missing joint objects are created; anything attached to them
/// moves along.
/// </summary>
public sealed class SkinnedRenderer : PooledRenderer
{
    private const float UNTURNED = .9999f;

    /// <summary>The version of a joint whose part has to be placed again.</summary>
    private const int STALE = -2;

    private Model? m_Model;
    private Transform[] m_Joints = [];
    private Matrix4x4[] m_FromRest = [];
    private int[] m_Versions = [];
    private Bounds m_Bounds;
    private long m_BoundsStamp = -1;
    private bool m_WasCreated;
    private float m_PlacedScale = 1;
    private Vector3 m_PlacedShift;
    private float m_PlacedTurn;
    private int m_TurnedJoint = -1;
    private bool[] m_Turned = [];
    private Quaternion m_JointTurn = Quaternion.Identity;

    /// <summary>The rotations of <see cref="DrawTurn"/> and of the turned joint, which all parts share.</summary>
    private Matrix4x4 m_Turning = Matrix4x4.Identity, m_JointTurning = Matrix4x4.Identity;

    /// <summary>Draws the model larger around its foot. The joints, and all that depends on them, stay where they are.</summary>
    public float DrawScale { get; set; } = 1;

    /// <summary>Factor of the width at which the model is drawn, besides <see cref="DrawScale"/>.</summary>
    public float DrawGirth
    {
        get;
        set
        {
            field = value;
            m_BoundsStamp = -1;
            Array.Fill(m_Versions, STALE);
        }
    } = 1;

    /// <summary>Metres by which the model is drawn aside, in world space.</summary>
    public Vector3 DrawShift { get; set; }

    /// <summary>Radians by which the model is drawn turned around its foot, to the right.</summary>
    public float DrawTurn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            m_Turning = Matrix4x4.CreateRotationY(value);
        }
    }

    [Authored]
    public Model? Model
    {
        get => m_Model;
        set
        {
            if (m_Model == value)
                return;
            m_Model = value;
            if (m_WasCreated)
                BindJoints();
        }
    }

    /// <summary>The joint transforms, in the model's order.</summary>
    public IReadOnlyList<Transform> Joints => m_Joints;

    /// <summary>Animations may move a model far from its object.</summary>
    public override Bounds Bounds
    {
        get
        {
            long stamp = (long)HashCode.Combine(DrawScale, DrawShift, DrawTurn, m_JointTurn) << 32;
            foreach (Transform joint in m_Joints)
                stamp += joint.Version;
            if (stamp != m_BoundsStamp)
            {
                m_Bounds = Measure();
                m_BoundsStamp = stamp;
            }
            return m_Joints.Length > 0 ? m_Bounds : new Bounds(Transform.Position, Transform.Position);
        }
    }

    private protected override Mesh? Mesh => m_Model?.Whole;

    private protected override int JointCount => m_Joints.Length;

    private protected override bool IsSolid => true;

    private protected override int TrimmedCount =>
        MathF.Abs(Transform.Rotation.W) > UNTURNED && DrawTurn == 0 ? m_Model!.Drawn.Triangles().Length : int.MaxValue;

    /// <summary>Where its vertices are drawn.</summary>
    public IEnumerable<Vector3> Points
    {
        get
        {
            if (m_Model is not { Whole: var mesh })
                return [];
            Matrix4x4[] places = [.. Enumerable.Range(0, m_Joints.Length).Select(GetDrawMatrix)];
            return mesh.Vertices.Select((vertex, i) => Vector3.Transform(vertex, places[(int)mesh.Uv2[i].X]));
        }
    }

    /// <summary>Returns where a point given in the rest pose is drawn.</summary>
    public Vector3 PlaceOf(Vector3 point, int joint) => Vector3.Transform(point, GetDrawMatrix(joint));

    /// <summary>Returns how far a point of the model, such as the end of a gun, is drawn from where it is.</summary>
    public Vector3 GetShift(Vector3 point)
    {
        Vector3 offset = point - Transform.Position;
        return Vector3.Transform(offset, m_Turning) * new Vector3(DrawGirth, 1, DrawGirth) * DrawScale - offset + DrawShift;
    }

    /// <summary>The box in which the part that follows a joint is drawn.</summary>
    public Bounds GetPartBounds(int joint) => m_Model!.Parts[joint].Transform(GetDrawMatrix(joint));

    /// <summary>
    /// Draws the part of a single joint and all that hangs on it turned around it, in world space and after <see cref="DrawTurn"/>. Only one
    /// joint can be turned.
    /// </summary>
    public void TurnJoint(int joint, Quaternion turn)
    {
        if (joint == m_TurnedJoint && turn == m_JointTurn)
            return;
        if (joint != m_TurnedJoint)
            ChooseTurned(joint);
        m_JointTurn = turn;
        m_JointTurning = Matrix4x4.CreateFromQuaternion(turn);
        for (int i = 0; i < m_Turned.Length; i++)
        {
            if (m_Turned[i])
                m_Versions[i] = STALE;
        }
    }

    /// <summary>One for each part: a single one around raised arms and long weapons would be many times as large as the figure.</summary>
    internal override void AddFrames(in View view, List<(Vector2 Min, Vector2 Max)> frames)
    {
        for (int i = 0; i < m_Joints.Length; i++)
        {
            Bounds part = m_Model!.Parts[i];
            if (part.Min.X <= part.Max.X)
                frames.Add(view.Frame(part, GetDrawMatrix(i)));
        }
    }

    protected internal override void WhenCreated()
    {
        m_WasCreated = true;
        BindJoints();
    }

    private protected override void Place(PooledMesh pooled, bool fresh)
    {
        fresh |= m_PlacedScale != DrawScale || m_PlacedShift != DrawShift || m_PlacedTurn != DrawTurn;
        m_PlacedScale = DrawScale;
        m_PlacedShift = DrawShift;
        m_PlacedTurn = DrawTurn;
        for (int i = 0; i < m_Joints.Length; i++)
        {
            // An inactive joint hides its part.
            Transform joint = m_Joints[i];
            float buried = m_Model!.Joints[i].BuriedScale;
            bool shown = joint.Exists() && joint.Object.ActiveInTree && (buried == 0 || joint.LocalScale.X > buried);
            int version = shown ? joint.Version : -1;
            if (!fresh && m_Versions[i] == version)
                continue;
            m_Versions[i] = version;
            if (shown)
                pooled.Place(i, GetDrawMatrix(i));
            else
                pooled.Hide(i);
        }
    }

    private Bounds Measure()
    {
        Bounds box = Bounds.Empty;
        for (int i = 0; i < m_Joints.Length; i++)
        {
            Bounds part = m_Model!.Parts[i];
            if (part.Min.X <= part.Max.X)
                box = box.With(GetPartBounds(i));
        }

        return box;
    }

    private Matrix4x4 GetDrawMatrix(int joint)
    {
        Matrix4x4 matrix = m_FromRest[joint] * m_Joints[joint].Matrix;
        Vector3 foot = Transform.Position;
        matrix.Translation -= foot;
        if (DrawTurn != 0)
            matrix *= m_Turning;
        if (m_TurnedJoint >= 0 && m_Turned[joint])
            matrix *= GetJointTurn(m_Joints[m_TurnedJoint].Position - foot);
        if (DrawGirth != 1)
            matrix *= Matrix4x4.CreateScale(DrawGirth, 1, DrawGirth);
        matrix *= DrawScale;
        matrix.Translation += foot + DrawShift;
        matrix.M44 = 1;
        return matrix;
    }

    /// <summary>Parents come before their children.</summary>
    private void ChooseTurned(int turned)
    {
        m_TurnedJoint = turned;
        Array.Fill(m_Versions, STALE);
        m_Turned = new bool[m_Joints.Length];
        for (int i = turned; i < m_Turned.Length; i++)
            m_Turned[i] = i == turned || m_Model!.Joints[i].Parent is >= 0 and var parent && m_Turned[parent];
    }

    /// <param name="joint">Its place, from the model's foot.</param>
    private Matrix4x4 GetJointTurn(Vector3 joint)
    {
        Vector3 pivot = Vector3.Transform(joint, m_Turning);
        Matrix4x4 turn = m_JointTurning;
        turn.Translation = pivot - Vector3.Transform(pivot, m_JointTurn);
        return turn;
    }

    private void BindJoints()
    {
        m_BoundsStamp = -1;
        m_TurnedJoint = -1;
        IReadOnlyList<ModelJoint> joints = m_Model?.Joints ?? [];
        Matrix4x4[] rest = m_Model?.RestPoses() ?? [];
        m_Joints = new Transform[joints.Count];
        m_FromRest = new Matrix4x4[joints.Count];
        m_Versions = new int[joints.Count];
        for (int i = 0; i < joints.Count; i++)
        {
            Transform parent = joints[i].Parent < 0 ? Transform : m_Joints[joints[i].Parent];
            m_Joints[i] = parent.Find(joints[i].Name) ?? MakeJoint(joints[i], parent);
            Matrix4x4.Invert(rest[i], out m_FromRest[i]);
        }
    }

    private static Transform MakeJoint(ModelJoint joint, Transform parent)
    {
        Transform made = World.Create(joint.Name, parent).Transform;
        made.LocalPosition = joint.Position;
        made.LocalRotation = joint.Rotation;
        made.Object.Layer = parent.Object.Layer;
        return made;
    }
}
