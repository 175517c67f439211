namespace Ironvale.Game;

/// <summary>
/// A spatial index over a list of unit slots. The ground is cut into strips along x and along z, and each strip holds one
/// bit per slot; a square is searched by intersecting its strips, which yields the units in slot order without sorting.
/// </summary>
public sealed class UnitIndex(List<Unit?> slots)
{
    /// <summary>Centred on the origin; the outermost strips take everything beyond them.</summary>
    private const int STRIPS = 48;
    private const float STRIP_WIDTH = 4;

    /// <summary>Covers the tolerances of the range tests and the distance a unit moves between two rebuilds.</summary>
    private const float SLACK = 1.5f;

    private const int WORD_BITS = 64;

    private ulong[] m_Columns = [];
    private ulong[] m_Rows = [];
    private int m_Words;
    private bool m_IsValid;

    /// <summary>Units have moved, come or gone; the next search rebuilds the index.</summary>
    public void Invalidate() => m_IsValid = false;

    /// <summary>Refills a list with at least the units whose hit box, at their position or motion root, reaches into a circle.</summary>
    public void Collect(Vector3 center, float radius, List<Unit> result)
    {
        if (!m_IsValid)
            Rebuild();
        result.Clear();
        float reach = MathF.Max(radius, 0) + SLACK;
        for (int word = 0; word < m_Words; word++)
        {
            ulong found = Union(m_Columns, word, center.X - reach, center.X + reach) & Union(m_Rows, word, center.Z - reach, center.Z + reach);
            for (; found != 0; found &= found - 1)
                result.Add(slots[(word * WORD_BITS) + BitOperations.TrailingZeroCount(found)]!);
        }
    }

    private static int StripOf(float coordinate) => (int)Math.Clamp((coordinate / STRIP_WIDTH) + (STRIPS / 2), 0, STRIPS - 1);

    private static ulong Union(ulong[] strips, int word, float from, float to)
    {
        ulong bits = 0;
        for (int strip = StripOf(from), last = StripOf(to); strip <= last; strip++)
            bits |= strips[(word * STRIPS) + strip];
        return bits;
    }

    private static void Mark(ulong[] strips, int slot, float from, float to)
    {
        for (int strip = StripOf(from), last = StripOf(to); strip <= last; strip++)
            strips[(slot / WORD_BITS * STRIPS) + strip] |= 1UL << (slot % WORD_BITS);
    }

    private void Rebuild()
    {
        m_Words = (slots.Count + WORD_BITS - 1) / WORD_BITS;
        if (m_Columns.Length < m_Words * STRIPS)
        {
            m_Columns = new ulong[2 * m_Words * STRIPS];
            m_Rows = new ulong[2 * m_Words * STRIPS];
        }
        Array.Clear(m_Columns);
        Array.Clear(m_Rows);
        for (int slot = 0; slot < slots.Count; slot++)
        {
            if (slots[slot] is not { } unit)
                continue;
            Vector3 position = unit.GetPosition(), root = unit.GetRootPosition(), radius = new(unit.GetHitBoxRadius());
            Vector3 min = Vector3.Min(position, root) - radius, max = Vector3.Max(position, root) + radius;
            Mark(m_Columns, slot, min.X, max.X);
            Mark(m_Rows, slot, min.Z, max.Z);
        }

        m_IsValid = true;
    }
}
