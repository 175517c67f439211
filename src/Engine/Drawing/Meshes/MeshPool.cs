namespace Ironvale.Engine;

/// <summary>
/// One vertex array for all meshes in the world, plus a palette with each instance's transforms and colours. This lets hundreds of moving
/// objects that share a material be drawn in a single call. The vertices exist only on the GPU (<see cref="GpuPool"/>). Unused when headless.
/// </summary>
internal static class MeshPool
{
    /// <summary>Texels per palette row; must match the shaders.</summary>
    public const int PALETTE_WIDTH = 1024;

    private static readonly PoolRanges s_VertexRanges = new();
    private static readonly PoolRanges s_PaletteRanges = new();
    private static Vector4[] s_Palette = Allocate(PALETTE_WIDTH * 16);
    private static (int From, int To) s_ChangedPalette;

    /// <summary>The end of the used part of the array.</summary>
    public static int UsedVertices => s_VertexRanges.End;

    public static ReadOnlySpan<Vector4> Palette => s_Palette;

    public static int AllocateVertices(int count) => s_VertexRanges.Allocate(count);

    public static int AllocatePalette(int count)
    {
        int from = s_PaletteRanges.Allocate(count);
        if (s_PaletteRanges.End > ushort.MaxValue)
            Log.Error("[MeshPool] More joints than can be drawn at a time");
        GrowPalette(s_PaletteRanges.End);
        return from;
    }

    public static void FreeVertices(int from, int count) => s_VertexRanges.Free(from, count);

    public static void FreePalette(int from, int count) => s_PaletteRanges.Free(from, count);

    /// <summary>Returns a writable range, which is uploaded before the next frame is drawn.</summary>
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
        s_ChangedPalette = default;
    }

    private static (int From, int To) Join((int From, int To) range, int from, int to) =>
        range.To == 0 ? (from, to) : (Math.Min(range.From, from), Math.Max(range.To, to));

    private static void GrowPalette(int needed)
    {
        if (needed <= s_Palette.Length)
            return;
        Vector4[] longer = Allocate(Math.Max(needed, s_Palette.Length * 2));
        s_Palette.CopyTo(longer, 0);
        s_Palette = longer;
    }

    /// <summary>Neither cleared nor moved by the runtime, so that the unused end takes no physical memory.</summary>
    private static Vector4[] Allocate(int length) => GC.AllocateUninitializedArray<Vector4>(length, pinned: true);
}
