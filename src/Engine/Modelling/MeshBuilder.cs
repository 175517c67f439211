using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Engine;

/// <summary>
/// Builds faceted models from a few primitives. +y is up, the model faces +z (towards the viewer), and +x is the viewer's right.
/// <see cref="ModelBaker"/> converts the result to game space.
/// </summary>
public sealed partial class MeshBuilder
{
    private readonly List<(string Name, int Parent, Matrix4x4 Frame)> m_Joints = [];
    private readonly HashSet<int> m_Spinning = [], m_Soft = [], m_Raised = [];
    private Matrix4x4 m_Transform = Matrix4x4.Identity;
    private float m_Glow;
    private float m_Livery;
    private float? m_KeptFrom;
    private int? m_RoundFrom;
    private float m_Edge;
    private int m_Joint;
    private int m_Facet = 1;

    /// <param name="detail">Below 1, round shapes get fewer sides and small bevels are dropped, for low-detail versions. Above 1, they get more sides.</param>
    /// <param name="spine">The root joint chain, outermost first. These joints rest unrotated at the origin.</param>
    public MeshBuilder(float detail = 1, params ReadOnlySpan<string> spine)
    {
        Detail = detail;
        foreach (string name in spine)
            m_Joints.Add((name, m_Joints.Count - 1, Matrix4x4.Identity));
        if (m_Joints.Count == 0)
            m_Joints.Add(("root", -1, Matrix4x4.Identity));
        Body = m_Joint = m_Joints.Count - 1;
    }

    public float Detail { get; }

    /// <summary>Height over which colours run from dark at the foot to light at the top; 0 = plain.</summary>
    public float PaintHeight { get; set; } = 2;

    /// <summary>Rims are painted lighter than their face by this factor, which looks like a worn edge.</summary>
    public float WornEdge { get; set; } = 1.22f;

    /// <summary>The scale of a small copy of another model, if it is one. Its parts shade each other as those of the original do.</summary>
    public float? Miniature { get; set; }

    /// <summary>Whether walls and roofs are shaded evenly: see <see cref="PlaneOpenness"/>.</summary>
    public bool HasEvenPlanes { get; set; }

    /// <summary>Tells which flat faces are shaded as round where they meet at a small angle. Simpler versions of the model stay faceted.</summary>
    public Func<Corner, bool>? IsPolished { get; set; }

    /// <summary>Bevels narrower than this are omitted, for models seen only from a distance.</summary>
    public float SmallestBevel { get; init; }

    /// <summary>The least radius of a rod in the finished model, for models seen only from a distance. Thinner ones would break into dots.</summary>
    public float ThinnestRod { get; init; }

    public List<Corner> Corners { get; private set; } = [];

    /// <summary>The joint of everything built outside a joint scope.</summary>
    public int Body { get; }

    /// <summary>All joints with their parents and rest poses in model space.</summary>
    public IReadOnlyList<(string Name, int Parent, Matrix4x4 Frame)> Joints => m_Joints;

    /// <inheritdoc cref="Soften"/>
    public IReadOnlySet<int> SoftJoints => m_Soft;

    /// <inheritdoc cref="Raise"/>
    public IReadOnlySet<int> RaisedJoints => m_Raised;

    internal bool IsSpinning(int joint) => m_Spinning.Contains(joint);

    /// <summary>Whether it has parts that are <see cref="Rounded"/>.</summary>
    internal bool IsRound { get; private set; }

    private bool IsLight => Detail < .95f;

    // ------------------------------------------------------------------ scopes

    /// <summary>Applies a transform to everything built until the scope ends.</summary>
    public Scope At(float x, float y, float z, float yaw = 0, float size = 1) => At(Size(size) * TurnY(yaw) * Move(x, y, z));

    public Scope At(Vector3 place, float yaw = 0, float size = 1) => At(place.X, place.Y, place.Z, yaw, size);

    public Scope At(Matrix4x4 transform)
    {
        var scope = new Scope(this);
        m_Transform = transform * m_Transform;
        return scope;
    }

    /// <summary>Makes everything built until the scope ends emissive.</summary>
    public Scope Glowing(float strength = .8f)
    {
        var scope = new Scope(this);
        m_Glow = strength;
        return scope;
    }

    /// <summary>Makes everything built until the scope ends show the side of the unit.</summary>
    /// <param name="strength"><inheritdoc cref="Corner.Livery"/></param>
    public Scope Livery(float strength = 1)
    {
        var scope = new Scope(this);
        m_Livery = strength;
        return scope;
    }

    /// <summary>Keeps everything built until the scope ends in simpler versions, for the few faces that a model can't do without.</summary>
    /// <param name="resolution">In pixels per metre: versions for less do without.</param>
    public Scope Essential(float resolution = 0)
    {
        var scope = new Scope(this);
        m_KeptFrom = resolution;
        return scope;
    }

    /// <summary>
    /// Shades everything built until the scope ends as if it were round: soft edges disappear, and sharp ones stay. Simpler versions of the model are
    /// then round as a whole.
    /// </summary>
    public Scope Rounded()
    {
        var scope = new Scope(this);
        m_RoundFrom ??= Corners.Count;
        IsRound = true;
        return scope;
    }

    /// <summary>
    /// Shades everything built until the scope ends like wood or metal that somebody has worked: large faces stay flat, and light runs around the
    /// narrow ones between them.
    /// </summary>
    /// <param name="edge">The least width of these, in metres of the enclosing scopes.</param>
    public Scope Worked(float edge)
    {
        Scope scope = Rounded();
        m_Edge = edge;
        return scope;
    }

    /// <summary>
    /// Attaches everything built until the scope ends to a new joint that rotates around the pivot. The joint takes the orientation of the
    /// enclosing scopes.
    /// </summary>
    public Scope Joint(string name, Vector3 pivot = default)
    {
        var scope = new Scope(this);
        m_Joint = AddJoint(name, pivot);
        return scope;
    }

    /// <summary>A joint that rotates constantly, such as a wheel or rotor. It is shaded evenly on all sides.</summary>
    public Scope Spinning(string name, Vector3 pivot = default)
    {
        Scope scope = Joint(name, pivot);
        m_Spinning.Add(m_Joint);
        return scope;
    }

    /// <summary>Takes most of the occlusion from the current joint, which moves so much that what is around it doesn't always shade it.</summary>
    public void Soften() => m_Soft.Add(m_Joint);

    /// <summary>Shades the current joint as if it were far from all others, because it is seen raised as often as hanging.</summary>
    public void Raise() => m_Raised.Add(m_Joint);

    /// <summary>Continues building on an existing joint until the scope ends.</summary>
    public Scope On(string joint)
    {
        var scope = new Scope(this);
        m_Joint = m_Joints.FindIndex(j => j.Name == joint);
        return m_Joint >= 0 ? scope : throw new InvalidOperationException($"The model has no joint named {joint}");
    }

    /// <summary>A named point without geometry: a muzzle, a seat, the origin of an effect.</summary>
    public void Locator(string name, Vector3 place = default) => AddJoint(name, place);

    private int AddJoint(string name, Vector3 pivot)
    {
        if (m_Joints.Any(j => j.Name == name))
            throw new InvalidOperationException($"The model has two joints named {name}");

        Matrix4x4 frame = Matrix4x4.CreateFromQuaternion(TurnOf(m_Transform));
        frame.Translation = Vector3.Transform(pivot, m_Transform);
        m_Joints.Add((name, m_Joint, frame));
        return m_Joints.Count - 1;
    }

    private static Quaternion TurnOf(Matrix4x4 transform) =>
        Matrix4x4.Decompose(transform, out _, out Quaternion turn, out _)
            ? turn
            : throw new InvalidOperationException("A joint can't be created under a degenerate transform");

    /// <summary>Ends a scope and what it has set when disposed.</summary>
    public readonly struct Scope : IDisposable
    {
        private readonly MeshBuilder m_Owner;
        private readonly Matrix4x4 m_Transform;
        private readonly float m_Glow;
        private readonly float m_Livery;
        private readonly float? m_KeptFrom;
        private readonly int? m_RoundFrom;
        private readonly float m_Edge;
        private readonly int m_Joint;

        internal Scope(MeshBuilder owner)
        {
            m_Owner = owner;
            m_Transform = owner.m_Transform;
            m_Glow = owner.m_Glow;
            m_Livery = owner.m_Livery;
            m_KeptFrom = owner.m_KeptFrom;
            m_RoundFrom = owner.m_RoundFrom;
            m_Edge = owner.m_Edge;
            m_Joint = owner.m_Joint;
        }

        public void Dispose()
        {
            m_Owner.m_Transform = m_Transform;
            m_Owner.m_Glow = m_Glow;
            m_Owner.m_Livery = m_Livery;
            m_Owner.m_KeptFrom = m_KeptFrom;
            m_Owner.m_Joint = m_Joint;
            if (m_RoundFrom is null && m_Owner.m_RoundFrom is { } from)
                RoundNormals.Apply(m_Owner.Corners, from, m_Owner.m_Edge > 0);
            m_Owner.m_RoundFrom = m_RoundFrom;
            m_Owner.m_Edge = m_Edge;
        }
    }

    // ------------------------------------------------------------------ faces

    /// <summary>A face wound anticlockwise as seen from outside.</summary>
    /// <param name="plain">Uses the colour as it is, without the height gradient.</param>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 colour, bool plain = false)
    {
        a = Vector3.Transform(a, m_Transform);
        b = Vector3.Transform(b, m_Transform);
        c = Vector3.Transform(c, m_Transform);
        if (m_Transform.GetDeterminant() < 0)
            (b, c) = (c, b);

        Vector3 normal = Vector3.Cross(b - a, c - a);
        float length = normal.Length();
        if (length < 1e-7f)
            return;

        bool painted = !plain && m_Glow == 0 && PaintHeight > 0;
        foreach (Vector3 p in (ReadOnlySpan<Vector3>)[a, b, c])
        {
            float shade = painted ? float.Lerp(.84f, 1.07f, Math.Clamp(p.Y / PaintHeight, 0, 1)) : 1;
            Corners.Add(new Corner
            {
                Position = p,
                Normal = normal / length,
                Colour = colour * shade,
                Glow = m_Glow,
                Livery = m_Livery,
                Openness = 1,
                KeptFrom = m_KeptFrom,
                Joint = m_Joint,
            });
        }
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 colour)
    {
        colour = Vary(colour);
        Triangle(a, b, c, colour);
        Triangle(a, c, d, colour);
    }

    /// <summary>A two-sided sheet: cloth, paper, fins.</summary>
    public void Sheet(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 colour, Vector3? back = null)
    {
        Quad(a, b, c, d, colour);
        Quad(a, d, c, b, back ?? colour * .86f);
    }

    /// <summary>Varies the colour slightly per facet.</summary>
    private Vector3 Vary(Vector3 colour) => m_Glow > 0 || m_RoundFrom is not null ? colour : colour * (1 + (Chance(m_Facet++, 77) - .5f) * .05f);

    /// <summary>Recolours everything built since <paramref name="from"/> by its place, so that colours run into each other.</summary>
    public void PaintFrom(int from, Func<Corner, Vector3> colour)
    {
        for (int i = from; i < Corners.Count; i++)
            Corners[i] = Corners[i] with { Colour = colour(Corners[i]) };
    }

    /// <summary>Moves all that is built so far, and its joints. Flat faces keep their normals until they are <see cref="Rounded"/>.</summary>
    /// <param name="place">Returns the new place of a point that belongs to this joint.</param>
    public void Reshape(Func<int, Vector3, Vector3> place)
    {
        for (int i = 0; i < Corners.Count; i++)
            Corners[i] = Corners[i] with { Position = place(Corners[i].Joint, Corners[i].Position) };
        for (int i = 0; i < m_Joints.Count; i++)
        {
            (string name, int parent, Matrix4x4 frame) = m_Joints[i];
            frame.Translation = place(i, frame.Translation);
            m_Joints[i] = (name, parent, frame);
        }
    }

    /// <summary>Applies wind sway to everything built since <paramref name="from"/> (an index into <see cref="Corners"/>).</summary>
    public void SwayFrom(int from, Func<Vector3, float> amount)
    {
        for (int i = from; i < Corners.Count; i++)
            Corners[i] = Corners[i] with { Sway = amount(Corners[i].Position) };
    }
}
