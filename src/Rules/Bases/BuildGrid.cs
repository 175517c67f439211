namespace Ironvale.Rules;

/// <summary>Snaps buildings to the grid: odd sizes to the centre of a cell, even ones to its edge.</summary>
public static class BuildGrid
{
    public static float ClampCoordinateToGrid(float coordinate, int size)
    {
        float cell = MathF.Truncate(coordinate);
        if ((size & 1) == 0)
            return cell;
        return coordinate >= 0 ? cell + 0.5f : cell - 0.5f;
    }
}
