namespace Ironvale.Engine;

/// <summary>
/// Round holes in what is <see cref="Renderer.IsCutAway">cut away</see>, through which one sees who stands behind it, and the ground there. They
/// are collected anew for each frame.
/// </summary>
public static class Cutaways
{
    /// <summary>As many as the shader knows.</summary>
    private const int MOST = 16;

    /// <summary>The property by which a shader shows them.</summary>
    internal const string HOLES = "_Cutaways";

    private static readonly int s_Holes = Shader.Property(HOLES);
    private static readonly int s_Rise = Shader.Property("_CutawayRise");
    private static readonly List<(Vector3 Middle, float Radius)> s_All = [];

    /// <summary>The shader ignores those without a radius.</summary>
    private static readonly Vector4[] s_Shown = new Vector4[MOST];

    /// <param name="middle">Of whoever is seen through it.</param>
    /// <param name="radius">In metres.</param>
    public static void Add(Vector3 middle, float radius)
    {
        if (s_All.Count < MOST)
            s_All.Add((middle, radius));
    }

    internal static IReadOnlyList<(Vector3 Middle, float Radius)> All => s_All;

    /// <summary>A box around all of them.</summary>
    internal static Bounds Bounds
    {
        get
        {
            Bounds box = Bounds.Empty;
            foreach ((Vector3 middle, float radius) in s_All)
                box = box.With(middle - new Vector3(radius)).With(middle + new Vector3(radius));
            return box;
        }
    }

    /// <summary>Whether a place is seen in one of them, or would be if nothing were there.</summary>
    /// <param name="except">The middle of one that doesn't count.</param>
    internal static bool Shows(in View view, Vector3 place, Vector3? except = null)
    {
        Vector3 way = Vector3.Normalize(place - view.Position);
        foreach ((Vector3 middle, float radius) in s_All)
        {
            if (middle != except && Vector3.Cross(middle - view.Position, way).Length() < radius)
                return true;
        }

        return false;
    }

    internal static void Clear() => s_All.Clear();

    /// <summary>Tells the shaders where they are in a view.</summary>
    /// <param name="view">The viewpoint.</param>
    /// <param name="height">Of the target, in pixels.</param>
    internal static void Use(in View view, int height)
    {
        Array.Clear(s_Shown);
        if (s_All.Count == 0)
            return;
        Matrix4x4 matrix = view.Matrix;
        Vector3 right = new(matrix.M11, matrix.M21, matrix.M31), up = new(matrix.M12, matrix.M22, matrix.M32);
        var half = new Vector2(up.Length() / right.Length(), 1) * (height / 2f);
        Vector3 ahead = Vector3.Normalize(view.Forward with { Y = 0 });
        for (int i = 0; i < s_All.Count; i++)
        {
            (Vector3 middle, float radius) = s_All[i];
            var place = Vector4.Transform(middle, matrix);
            Vector2 pixel = (new Vector2(place.X, place.Y) / place.W + Vector2.One) * half;
            s_Shown[i] = new Vector4(pixel, radius * view.MagnificationAt(middle) * half.Y, Vector3.Dot(middle - view.Position, ahead));
        }

        Shader.Globals.Set(s_Holes, s_Shown);
        Shader.Globals.Set(s_Rise, new Vector4(up / up.LengthSquared() / half.Y, half.Y));
    }
}
