using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>
/// The draw order of one view: opaque objects by material, front to back, then transparent ones by sorting order, back to front. Opaque ones
/// that smoke must not hide come between those.
/// Consecutive entries with the same material share a draw call.
/// </summary>
internal sealed class DrawList
{
    /// <summary>From this many triangles on, a call is worth rasterizing while the next ones are still submitted.</summary>
    private const int MANY_TRIANGLES = 10_000;

    /// <summary>In a crowd, figures are drawn as if they were this much smaller.</summary>
    private const float CROWD_DETAIL = .5f;

    /// <summary>Added to a material's id, sorts it after all others.</summary>
    private const int LAST = 1 << 30;

    /// <summary>The sorting order of what smoke must not hide: after marks on the ground, clouds and flames, before light.</summary>
    private const int CLEAR_OF_SMOKE = 4;

    /// <summary>See-through models are drawn after marks on the ground and whoever is behind them, before flames: the first ones of that order.</summary>
    private const int GHOST_ORDER = 3, GHOST_TURN = -1;

    /// <summary>How far a hole is open when a ghost shows in it.</summary>
    private const float LEAST_OPEN = .01f;

    private static readonly Comparison<Item> s_ByTurn = Compare;
    private static readonly int s_CameraPosition = Shader.Property("_CameraPosition");
    private static readonly int s_CameraForward = Shader.Property("_CameraForward");

    /// <summary>Shared by all lists, which are drawn one after the other.</summary>
    private static int[] s_Indices = new int[1 << 16];

    private readonly List<Item> m_Items = [];
    private readonly List<(Item First, int From, int Count)> m_Calls = [];
    private readonly GpuIndices m_Buffer = new();
    private View m_View;
    private int m_Height;
    private bool m_IsCrowded;

    private readonly record struct Item(
        bool IsLate, bool IsTransparent, int Order, int Turn, int Kind, float Distance, Material? Material, VertexMode Mode,
        PooledMesh? Mesh, MeshLevel? Level, int SubMesh, int Count, bool IsCut, DynamicRenderer? Dynamic);

    /// <summary>A shader that replaces those of the materials.</summary>
    public Shader? Replacement { get; private set; }

    /// <summary>Only shaders with this tag are replaced; the others are not drawn.</summary>
    private string m_Tag = "";

    /// <summary>Whether the view has the direction that models were trimmed for.</summary>
    public bool SeesTrimmed { get; private set; }

    /// <summary>All figures whose pixels are <see cref="Material.IsMark">marked</see>.</summary>
    public List<Renderer> Marked { get; } = [];

    /// <summary>How many models with several levels of detail have been added.</summary>
    public int Figures { get; private set; }

    /// <param name="view">The viewpoint.</param>
    /// <param name="height">Of the target, in pixels.</param>
    /// <param name="isCrowded">Whether there are too many figures to look closely at one.</param>
    public void Begin(in View view, int height, bool seesTrimmed = false, Shader? replacement = null, string tag = "", bool isCrowded = false)
    {
        m_View = view;
        m_Height = height;
        SeesTrimmed = seesTrimmed;
        Replacement = replacement;
        m_Tag = tag;
        Marked.Clear();
        m_IsCrowded = isCrowded;
        Figures = 0;
        m_Items.Clear();
    }

    public View View => m_View;

    /// <summary>Returns for how many pixels per metre a figure needs details.</summary>
    public float ResolutionAt(Vector3 point) => m_View.MagnificationAt(point) * m_Height / 2 * (m_IsCrowded ? CROWD_DETAIL : 1);

    public float DistanceTo(Vector3 point) => m_View.DistanceTo(point);

    /// <param name="renderer">What is drawn.</param>
    /// <param name="material">What it is drawn with.</param>
    /// <param name="mesh">Its mesh.</param>
    /// <param name="subMesh">A part of the mesh.</param>
    /// <param name="count">How many indices of the part, or of the level.</param>
    /// <param name="level">Replaces the first part.</param>
    public void Add(Renderer renderer, Material material, PooledMesh mesh, int subMesh, int count, MeshLevel? level = null)
    {
        if (Replacement == null ? material.Shader.IsOnlyReplaced : m_Tag.Length > 0 && material.Shader.Tag != m_Tag)
            return;
        Material kind = material.BatchKey;
        bool isSeeThrough = Replacement == null && kind.IsTransparent;
        bool isFigure = Replacement == null && material.IsMark;
        if (isFigure && (Marked.Count == 0 || Marked[^1] != renderer))
            Marked.Add(renderer);
        Figures += level != null && mesh.HasLevels ? 1 : 0;

        int turn = isFigure ? 1 : 0;
        bool isClear = renderer.IsClearOfSmoke && isFigure;
        int order = isClear ? CLEAR_OF_SMOKE : renderer.SortingOrder + turn;
        int place = kind.Shader.IsBelowAll ? kind.Id + LAST : kind.Id;
        var item = new Item(
            isClear || isSeeThrough && turn == 0, isSeeThrough, order, turn, place, DistanceTo(renderer), kind,
            ModeOf(material, renderer), mesh, level, subMesh, count, level != null && m_View.Cuts(renderer.Bounds), null);
        m_Items.Add(item);
        if (item.Mode is (VertexMode.CutAway or VertexMode.CutAwayOwn) && Cutaways.Reach(renderer.Bounds, m_View.Position, LEAST_OPEN))
            m_Items.Add(ToGhost(item));
    }

    public void Add(DynamicRenderer renderer)
    {
        if (Replacement != null)
            return;
        m_Items.Add(new Item(
            true, true, renderer.SortingOrder, 0, renderer.Paint.Id, DistanceTo(renderer), null,
            VertexMode.World, null, null, 0, 0, false, renderer));
    }

    public void Draw()
    {
        if (m_Items.Count == 0)
            return;
        m_Items.Sort(s_ByTurn);
        Gather();
        GpuPool.RefreshPalette();
        GpuPool.Use(m_Buffer, s_Indices.AsSpan(0, m_Calls.Count == 0 ? 0 : m_Calls[^1].From + m_Calls[^1].Count));
        Batch.Use(m_View.Matrix);
        Shader.Globals.Set(s_CameraPosition, new Vector4(m_View.Position, 1));
        Shader.Globals.Set(s_CameraForward, new Vector4(m_View.Forward, 0));
        Cutaways.Use(m_View, m_Height);
        foreach ((Item first, int from, int count) in CollectionsMarshal.AsSpan(m_Calls))
        {
            if (first.Dynamic != null)
            {
                first.Dynamic.Fill(m_View);
                continue;
            }

            Batch.Flush();
            if (first.Turn == GHOST_TURN)
            {
                GpuPool.DrawGhost(first.Material!, first.Mode, from, count);
                continue;
            }

            GpuPool.Draw(first.Material!, Replacement ?? first.Material!.Shader, first.Mode, from, count);
            if (count >= MANY_TRIANGLES * 3)
                OpenGl.Flush();
        }

        Batch.Flush();
    }

    private static Item ToGhost(in Item whole) => whole with
    {
        IsLate = true, Order = GHOST_ORDER, Turn = GHOST_TURN, Mode = whole.Mode == VertexMode.CutAway ? VertexMode.Ghost : VertexMode.GhostOwn,
    };

    private VertexMode ModeOf(Material material, Renderer renderer)
    {
        if (Replacement != null)
            return VertexMode.Pooled;

        // Particles are chips, which have no grain, but an alpha that matters, like figures.
        if (material.Shader.HasFigures && (renderer is ParticleRenderer || material.IsMark))
            return material.HasOwnValues ? VertexMode.FigureOwn : VertexMode.Figure;
        if (renderer.IsCutAway && material.Shader.HasCutaways && Cutaways.Reach(renderer.Bounds, m_View.Position, 0))
            return material.HasOwnValues ? VertexMode.CutAwayOwn : VertexMode.CutAway;
        if (material.Shader.ShowsMovingShadows && Sun.Current?.IsShading(renderer.Bounds) != true)
            return material.HasOwnValues ? VertexMode.QuietOwn : VertexMode.Quiet;
        return material.HasOwnValues ? VertexMode.PooledOwn : VertexMode.Pooled;
    }

    private float DistanceTo(Renderer renderer) => DistanceTo(renderer.Bounds.Center);

    private void Gather()
    {
        m_Calls.Clear();
        int end = 0;
        foreach (Item item in CollectionsMarshal.AsSpan(m_Items))
        {
            int from = end;
            if (item.Mesh != null)
            {
                if (end + item.Count > s_Indices.Length)
                    Array.Resize(ref s_Indices, (end + item.Count) * 2);
                end += Copy(item, s_Indices.AsSpan(from));
            }

            if (m_Calls.Count > 0 && m_Calls[^1] is var last && last.First.Mesh != null && item.Mesh != null && CanJoin(last.First, item))
                m_Calls[^1] = last with { Count = last.Count + end - from };
            else
                m_Calls.Add((item, from, end - from));
        }
    }

    /// <returns>The number of indices.</returns>
    private int Copy(in Item item, Span<int> target)
    {
        if (item.Level == null)
        {
            item.Mesh!.Copy(item.SubMesh, target[..item.Count]);
            return item.Count;
        }

        bool showsBacks = (Replacement ?? item.Material!.Shader) is { IsTwoSided: true } or { DrawsBackFaces: true };
        return item.Mesh!.Copy(item.Level, showsBacks ? null : m_View, item.IsCut, item.Count, target);
    }

    private bool CanJoin(in Item before, in Item item) =>
        Replacement != null
            ? m_Tag.Length == 0 || before.Kind == item.Kind
            : (before.Kind, before.Mode) == (item.Kind, item.Mode);

    private static int Compare(Item a, Item b)
    {
        int turn = a.IsLate.CompareTo(b.IsLate);
        if (turn == 0)
            turn = a.Order.CompareTo(b.Order);
        if (turn == 0)
            turn = a.Turn.CompareTo(b.Turn);
        if (turn == 0)
            turn = b.IsTransparent.CompareTo(a.IsTransparent);
        if (turn == 0 && !a.IsTransparent)
            turn = a.Kind.CompareTo(b.Kind);

        // Particles and lines of one order and material share a call if nothing else comes between them.
        if (turn == 0 && a.IsTransparent)
            turn = (a.Dynamic != null).CompareTo(b.Dynamic != null);
        if (turn == 0 && a.Dynamic != null)
            turn = a.Kind.CompareTo(b.Kind);
        if (turn == 0 && !a.IsTransparent)
            turn = ((int)a.Mode).CompareTo((int)b.Mode);
        if (turn != 0)
            return turn;
        return a.IsTransparent ? b.Distance.CompareTo(a.Distance) : a.Distance.CompareTo(b.Distance);
    }
}
