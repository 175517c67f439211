namespace Ironvale.Engine;

/// <summary>
/// Round places in which what is <see cref="Renderer.IsCutAway">cut away</see> is see-through, so that one sees who stands behind it, and the ground
/// there. They are collected anew for each frame.
/// </summary>
public static class Cutaways
{
    /// <summary>As many as the shader knows.</summary>
    private const int MOST = 16;

    /// <summary>The property by which a shader shows them.</summary>
    internal const string HOLES = "_Cutaways";

    private static readonly int s_Holes = Shader.Property(HOLES);
    private static readonly int s_Rise = Shader.Property("_CutawayRise");
    private static readonly int s_OpeningValues = Shader.Property("_CutawayOpenings");
    private static readonly List<(Vector3 Middle, float Radius, float Opening)> s_All = [];

    /// <summary>The shader ignores those without a radius.</summary>
    private static readonly Vector4[] s_Shown = new Vector4[MOST], s_Openings = new Vector4[MOST];

    /// <summary>Whether anything is see-through.</summary>
    internal static bool AreOpen { get; private set; }

    /// <param name="middle">Of whoever is seen through it.</param>
    /// <param name="radius">In metres.</param>
    /// <param name="opening">From 0, where what is before them is whole, to 1.</param>
    public static void Add(Vector3 middle, float radius, float opening)
    {
        if (s_All.Count < MOST)
            s_All.Add((middle, radius, opening));
        AreOpen |= opening > 0;
    }

    internal static void Clear()
    {
        s_All.Clear();
        AreOpen = false;
    }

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
            (Vector3 middle, float radius, float opening) = s_All[i];
            s_Openings[i] = new Vector4(opening);
            var place = Vector4.Transform(middle, matrix);
            Vector2 pixel = (new Vector2(place.X, place.Y) / place.W + Vector2.One) * half;
            s_Shown[i] = new Vector4(pixel, radius * view.MagnificationAt(middle) * half.Y, Vector3.Dot(middle - view.Position, ahead));
        }

        Shader.Globals.Set(s_Holes, s_Shown);
        Shader.Globals.Set(s_OpeningValues, s_Openings);
        Shader.Globals.Set(s_Rise, new Vector4(up / up.LengthSquared() / half.Y, half.Y));
    }
}
