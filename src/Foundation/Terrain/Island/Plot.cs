using System.Text.Json.Serialization;

namespace Ironvale.Game.Island;

/// <summary>The rectangle that a building occupies.</summary>
/// <param name="IsSmall">True for walls and traps, which get less dirt around them.</param>
/// <param name="Quarter">Decides what the ground around it looks like at home.</param>
public readonly record struct Plot(
    [property: JsonInclude] float X,
    [property: JsonInclude] float Z,
    [property: JsonInclude] float Width,
    [property: JsonInclude] float Depth,
    [property: JsonInclude] bool IsSmall = false,
    [property: JsonInclude] Quarter Quarter = Quarter.Town)
{
    /// <summary>Returns what is left of it when its building is gone.</summary>
    public Plot Shrink()
    {
        const float LEFT = .35f;
        return this with { Width = Width * LEFT, Depth = Depth * LEFT, IsSmall = true };
    }

    /// <param name="metres">On each side.</param>
    public Plot Widen(float metres) => this with { Width = Width + 2 * metres, Depth = Depth + 2 * metres };

    /// <summary>Signed distance to the rounded edge, negative inside.</summary>
    public float Distance(float x, float z, float corner)
    {
        float px = MathF.Abs(x - X) - Width / 2 + corner, pz = MathF.Abs(z - Z) - Depth / 2 + corner;
        return MathF.Min(MathF.Max(px, pz), 0) + new Vector2(MathF.Max(px, 0), MathF.Max(pz, 0)).Length() - corner;
    }
}
