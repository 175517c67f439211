namespace Ironvale.Engine;

/// <summary>
/// One vertex array for all meshes in the world, plus a palette with each instance's transforms and colours. This lets hundreds of moving
/// objects that share a material be drawn in a single call. Unused when headless.
/// </summary>
internal static class MeshPool
{
    /// <summary>Texels per palette row; must match the shaders.</summary>
    public const int PALETTE_WIDTH = 1024;

    /// <summary>Changes that are at most so many vertices apart are uploaded together.</summary>
    private const int SMALL_GAP = 1024;

    private static readonly PoolRanges s_VertexRanges = new();
    private static readonly PoolRanges s_PaletteRanges = new();
    /// <summary>Enough for most scenes; growing copies everything, in memory and to the GPU.</summary>
    private static PoolVertex[] s_Vertices = Allocate<PoolVertex>(1 << 19);
    private static Vector4[] s_Palette = Allocate<Vector4>(PALETTE_WIDTH * 16);
    private static (int From, int To) s_ChangedPalette;

    public static ReadOnlySpan<PoolVertex> Corners => s_Vertices;

    /// <summary>The end of the used part of the array.</summary>
    public static int UsedVertices => s_VertexRanges.End;

    public static ReadOnlySpan<Vector4> Palette => s_Palette;

    /// <summary>The ranges to upload, which are then to be cleared.</summary>
    public static List<(int From, int To)> ChangedVertices { get; } = [];

    public static int AllocateVertices(int count)
    {
        int from = s_VertexRanges.Allocate(count);
        Grow(ref s_Vertices, s_VertexRanges.End);
        return from;
    }

    public static int AllocatePalette(int count)
    {
        int from = s_PaletteRanges.Allocate(count);
        if (s_PaletteRanges.End > ushort.MaxValue)
            Log.Error("[MeshPool] More joints than can be drawn at a time");
        Grow(ref s_Palette, s_PaletteRanges.End);
        return from;
    }

    public static void FreeVertices(int from, int count) => s_VertexRanges.Free(from, count);

    public static void FreePalette(int from, int count) => s_PaletteRanges.Free(from, count);

    /// <summary>Returns a writable range, which is uploaded before the next frame is drawn.</summary>
    public static Span<PoolVertex> EditVertices(int from, int count)
    {
        int to = from + count;
        int near = ChangedVertices.FindIndex(range => from <= range.To + SMALL_GAP && to >= range.From - SMALL_GAP);
        if (near < 0)
            ChangedVertices.Add((from, to));
        else
            ChangedVertices[near] = Join(ChangedVertices[near], from, to);
        return s_Vertices.AsSpan(from, count);
    }

    /// <inheritdoc cref="EditVertices"/>
    public static Span<Vector4> EditPalette(int from, int count)
    {
        s_ChangedPalette = Join(s_ChangedPalette, from, from + count);
        return s_Palette.AsSpan(from, count);
    }

    public static (int From, int To) TakeChangedPalette()
    {
        (int From, int To) changed = s_ChangedPalette;
        s_ChangedPalette = default;
        return changed;
    }

    public static void Reset()
    {
        s_VertexRanges.Clear();
        s_PaletteRanges.Clear();
        ChangedVertices.Clear();
        s_ChangedPalette = default;
    }

    private static (int From, int To) Join((int From, int To) range, int from, int to) =>
        range.To == 0 ? (from, to) : (Math.Min(range.From, from), Math.Max(range.To, to));

    private static void Grow<T>(ref T[] row, int needed)
    {
        if (needed <= row.Length)
            return;
        T[] longer = Allocate<T>(Math.Max(needed, row.Length * 2));
        row.CopyTo(longer, 0);
        row = longer;
    }

    /// <summary>Neither cleared nor moved by the runtime, so that the unused end takes no physical memory.</summary>
    private static T[] Allocate<T>(int length) => GC.AllocateUninitializedArray<T>(length, pinned: true);
}
