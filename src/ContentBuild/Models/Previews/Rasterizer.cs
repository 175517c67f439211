namespace Ironvale.ContentBuild.Models;

/// <summary>Rasterizes triangles with a depth buffer; the caller shades the covered pixels.</summary>
internal sealed class Rasterizer(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Distance of the nearest face, row by row.</summary>
    public float[] Depth { get; } = Enumerable.Repeat(float.MaxValue, width * height).ToArray();

    /// <summary>x and y are pixels, z is the depth. The callback receives the barycentric weights.</summary>
    public void Fill(Vector3 a, Vector3 b, Vector3 c, Action<int, Vector3>? paint = null)
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-6f)
            return;

        Vector3 low = Vector3.Min(a, Vector3.Min(b, c)), high = Vector3.Max(a, Vector3.Max(b, c));
        int left = Math.Max(0, (int)low.X), right = Math.Min(Width - 1, (int)high.X + 1);
        int top = Math.Max(0, (int)low.Y), bottom = Math.Min(Height - 1, (int)high.Y + 1);
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= right; x++)
            {
                float px = x + .5f, py = y + .5f;
                float v = ((px - a.X) * (c.Y - a.Y) - (py - a.Y) * (c.X - a.X)) / area;
                float w = ((b.X - a.X) * (py - a.Y) - (b.Y - a.Y) * (px - a.X)) / area;
                float u = 1 - v - w, depth = a.Z * u + b.Z * v + c.Z * w;
                int index = y * Width + x;
                if (u < 0 || v < 0 || w < 0 || depth >= Depth[index])
                    continue;

                Depth[index] = depth;
                paint?.Invoke(index, new Vector3(u, v, w));
            }
        }
    }
}
