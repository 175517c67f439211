using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// The trees that have sunk in clearings, and what has been trampled. Their shadows are still in the static shadow map, which would be slow
/// to redraw, so the shaders light the ground and the plants in them.
/// </summary>
internal static class ShrunkTrees
{
    /// <summary>As many as the shaders know.</summary>
    private const int MOST = 16;

    /// <summary>Metres, of a tree and a rock of normal size.</summary>
    private const float HEIGHT = 2.6f, HEIGHT_OF_ROCK = 1.2f;

    private static readonly Vector4[] s_Trees = new Vector4[MOST];

    public static void Show() => Shader.SetGlobal("_ShrunkTrees", s_Trees);

    /// <param name="clearings">East, north and radius of each.</param>
    /// <param name="toFeet">From a clearing to the unit that stands behind it.</param>
    public static void Find(ReadOnlySpan<Vector4> clearings, Vector2 toFeet)
    {
        Array.Clear(s_Trees);
        if (clearings.IsEmpty || HomeIsland.Current is not { } island)
            return;
        int count = 0;
        foreach (Spot tree in island.Trees)
            Add(tree, HEIGHT, Vector2.Zero, clearings, ref count);
        foreach (Spot rock in island.Trampled)
            Add(rock, HEIGHT_OF_ROCK, toFeet, clearings, ref count);
    }

    private static void Add(Spot tree, float height, Vector2 shift, ReadOnlySpan<Vector4> clearings, ref int count)
    {
        float size = 1;
        foreach (Vector4 clearing in clearings)
            size = MathF.Min(size, Vector2.Distance(tree.Place - shift, new Vector2(clearing.X, clearing.Y)) - clearing.Z);
        if (size < 1 && count < MOST)
            s_Trees[count++] = new Vector4(tree.Place, tree.Radius * height, 1 - MathF.Max(size, 0));
    }
}
