namespace Ironvale.Game.Island;

/// <summary>Where a plant or rock stands. The ground is darker at its foot, and sand is green around plants.</summary>
/// <param name="Radius">Metres from the middle to its edge.</param>
internal readonly record struct Root(Vector2 Place, float Radius, bool IsPlant)
{
    /// <summary>Metres around its middle within which it changes the ground.</summary>
    public const float REACH = 1.8f;

    /// <summary>The share of the sky that is left at its foot.</summary>
    private const float OPEN = .42f;

    /// <summary>How steeply the green around a plant ends, for each metre, and how far it reaches, in radii.</summary>
    private const float SLOPE = .2f, GREEN = 1.1f;

    /// <summary>Returns the share of the sky that plants and rocks leave to a place.</summary>
    public static float GetOpenness(Root[] roots, float x, float z)
    {
        float open = 1;
        foreach (Root root in roots)
            open *= float.Lerp(OPEN, 1, Maths.Smooth(.3f, 1.5f, root.GetDistance(x, z)));
        return open;
    }

    /// <summary>How deep a place is within the green around plants, as in <see cref="Dunes.GreenDepth"/>.</summary>
    public static float GetGreenDepth(Root[] roots, float x, float z)
    {
        float depth = -1;
        foreach (Root root in roots)
        {
            if (root.IsPlant)
                depth = MathF.Max(depth, (GREEN - root.GetDistance(x, z)) * root.Radius * SLOPE);
        }

        return depth;
    }

    /// <summary>In radii.</summary>
    private float GetDistance(float x, float z) => Vector2.Distance(Place, new Vector2(x, z)) / Radius;
}
