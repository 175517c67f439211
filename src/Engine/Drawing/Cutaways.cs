namespace Ironvale.Engine;

/// <summary>
/// Round places in which what is <see cref="Renderer.IsCutAway">cut away</see> is see-through, so that one sees who stands behind it, and the ground
/// there. They are collected anew for each frame.
/// </summary>
public static class Cutaways
{
    /// <summary>As many as the shader knows.</summary>
    private const int MOST = 8;

    /// <summary>How far around one what is there still counts as before a figure, as a fraction of its radius. The shader knows it as well.</summary>
    private const float AROUND = 1.2f;

    /// <summary>The property by which a shader shows them.</summary>
    internal const string HOLES = "_Cutaways";

    private static readonly int s_Holes = Shader.Property(HOLES);
    private static readonly int s_Rise = Shader.Property("_CutawayRise");
    private static readonly int s_OpeningValues = Shader.Property("_CutawayOpenings");
    private static readonly List<(Vector3 Middle, float Radius, float Opening)> s_All = [];

    /// <summary>In the shader's form. A zero ends them.</summary>
    private static readonly Vector4[] s_Shown = new Vector4[MOST], s_Openings = new Vector4[MOST];

    /// <param name="middle">Of whoever is seen through it.</param>
    /// <param name="radius">In metres.</param>
    /// <param name="opening">From 0, where what is before them is whole, to 1.</param>
    public static void Add(Vector3 middle, float radius, float opening)
    {
        if (s_All.Count < MOST)
            s_All.Add((middle, radius, opening));
    }

    /// <summary>Whether a box lies before anybody who is seen through one.</summary>
    /// <param name="bounds">Of a model.</param>
    /// <param name="eye">The place of the viewer.</param>
    /// <param name="least">How far it has to be open.</param>
    internal static bool Reach(Bounds bounds, Vector3 eye, float least)
    {
        foreach ((Vector3 middle, float radius, float opening) in s_All)
        {
            if (opening >= least && bounds.Grow(radius * AROUND).Hit(eye, middle - eye) < 1)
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
            (Vector3 middle, float radius, float opening) = s_All[i];
            s_Openings[i] = new Vector4(opening);
            var place = Vector4.Transform(middle, matrix);
            Vector2 pixel = (new Vector2(place.X, place.Y) / place.W + Vector2.One) * half;
            float wide = radius * view.MagnificationAt(middle) * half.Y;
            s_Shown[i] = new Vector4(pixel, 1 / (wide * wide), Vector3.Dot(middle - view.Position, ahead));
        }

        Shader.Globals.Set(s_Holes, s_Shown);
        Shader.Globals.Set(s_OpeningValues, s_Openings);
        Shader.Globals.Set(s_Rise, new Vector4(up / up.LengthSquared() / half.Y, half.Y));
    }
}
