namespace Ironvale.Game.Island;

/// <summary>Where the ground is below the feet of who walks there, or under the water of a tide pool.</summary>
public sealed partial class HomeIsland
{
    /// <summary>Cells on each side of the island's middle, and their size in metres.</summary>
    private const int HALF = 128;
    private const float CELL = .5f;

    /// <summary>Metres below the flat ground.</summary>
    private const float SUNKEN = -.3f;

    /// <summary>Filled where somebody has asked: heights take long to compute.</summary>
    private bool?[]? m_Sunken;

    public bool IsSunken(Vector3 place)
    {
        m_Sunken ??= new bool?[4 * HALF * HALF];
        int column = (int)MathF.Floor(place.X / CELL) + HALF, row = (int)MathF.Floor(place.Z / CELL) + HALF;
        return column is >= 0 and < 2 * HALF && row is >= 0 and < 2 * HALF
            && (m_Sunken[row * 2 * HALF + column] ??= Height(place.X, place.Z) < SUNKEN || m_Landscape?.Generated?.Pool.Covers(place.X, place.Z) == true);
    }
}
