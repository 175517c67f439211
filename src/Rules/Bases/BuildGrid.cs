namespace Ironvale.Rules;

/// <summary>Snaps buildings to the grid: odd sizes to the centre of a cell, even ones to its edge.</summary>
public static class BuildGrid
{
    public static float ClampCoordinateToGrid(float coordinate, int size)
    {
        float cell = MathF.Truncate(coordinate);
        return (size & 1) == 0 ? cell : cell + (coordinate >= 0 ? 0.5f : -0.5f);
    }
}
