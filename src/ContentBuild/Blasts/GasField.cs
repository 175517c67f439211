namespace Ironvale.ContentBuild.Blasts;

/// <summary>A value for each cell of a box. Outside, all is zero.</summary>
internal sealed class GasField(int width, int height, int depth)
{
    public int Width => width;

    public int Height => height;

    public int Depth => depth;

    public float[] Cells { get; } = new float[width * height * depth];

    public int IndexOf(int x, int y, int z) => (z * height + y) * width + x;

    /// <summary>Unlike other functions for it, it rounds alike on all machines.</summary>
    public static float Mix(float from, float to, float share) => from + (to - from) * share;

    /// <param name="at">In cells; whole numbers are the middles of cells.</param>
    public float At(Vector3 at)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y), z = (int)MathF.Floor(at.Z);
        if (x < 0 || y < 0 || z < 0 || x >= width - 1 || y >= height - 1 || z >= depth - 1)
            return 0;
        float along = at.X - x, up = at.Y - y, into = at.Z - z;
        int near = IndexOf(x, y, z), far = near + width * height;
        return Mix(Mix(Row(near), Row(near + width), up), Mix(Row(far), Row(far + width), up), into);

        float Row(int index) => Mix(Cells[index], Cells[index + 1], along);
    }

    /// <summary>Returns the least and the most of the cells around a place.</summary>
    public (float Least, float Most) RangeAt(Vector3 at)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y), z = (int)MathF.Floor(at.Z);
        if (x < 0 || y < 0 || z < 0 || x >= width - 1 || y >= height - 1 || z >= depth - 1)
            return (0, 0);
        int near = IndexOf(x, y, z), far = near + width * height;
        (float least, float most) = (float.MaxValue, float.MinValue);
        foreach (int row in (ReadOnlySpan<int>)[near, near + width, far, far + width])
        {
            least = MathF.Min(least, MathF.Min(Cells[row], Cells[row + 1]));
            most = MathF.Max(most, MathF.Max(Cells[row], Cells[row + 1]));
        }

        return (least, most);
    }

    /// <summary>Calls an action for all cells but those at the sides of the box.</summary>
    /// <param name="visit">Gets the place of a cell and its index. Layers are visited at the same time.</param>
    public void Visit(Action<int, int, int, int> visit) => Parallel.For(1, depth - 1, z =>
    {
        for (int y = 1; y < height - 1; y++)
        {
            for (int x = 1; x < width - 1; x++)
                visit(x, y, z, IndexOf(x, y, z));
        }
    });
}
