namespace Ironvale.Game;

/// <summary>A building's model as it stands. Reading all its points takes long, so create it once for several questions.</summary>
internal sealed class BuildingShape(Vector3[] points, int[] triangles)
{
    /// <summary>The point that lies farthest in a direction.</summary>
    public Vector3 FindTip(Vector3 direction) => points.MaxBy(point => Vector3.Dot(point, direction));

    /// <summary>Returns the surface at a place if it is flat and nothing stands on it, or null.</summary>
    /// <param name="radius">Metres to each side that must be free.</param>
    /// <param name="highest">No surface above this counts.</param>
    public Vector3? FindFlat(Vector3 place, float radius, float highest)
    {
        const float FLAT = .04f;
        var reach = new Vector3(radius, 0, radius);
        Vector3 from = place - reach, to = place + reach;
        float top = float.MinValue;
        Bounds surface = Bounds.Empty;
        for (int i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = points[triangles[i]], b = points[triangles[i + 1]], c = points[triangles[i + 2]];
            Vector3 min = Vector3.Min(a, Vector3.Min(b, c)), max = Vector3.Max(a, Vector3.Max(b, c));
            if (max.X <= from.X || min.X >= to.X || max.Z <= from.Z || min.Z >= to.Z || max.Y < top - FLAT)
                continue;
            if (max.Y > highest)
                return null;
            if (max.Y > top + FLAT)
                surface = Bounds.Empty;
            top = MathF.Max(top, max.Y);
            if (max.Y - min.Y < FLAT)
                surface = surface.With(new Bounds(min, max));
        }

        bool isWhole = surface.Min.X <= from.X && surface.Min.Z <= from.Z && surface.Max.X >= to.X && surface.Max.Z >= to.Z;
        return isWhole ? place with { Y = top } : null;
    }
}
