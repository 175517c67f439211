namespace Ironvale.Game;

/// <summary>The rows of the trophy leaderboards; the first three are higher.</summary>
internal static class TrophyRow
{
    private const float WIDTH = 748, HEIGHT = 60;

    public static Vector2 SizeOf(int rank) => new(WIDTH, rank switch
    {
        0 => 92,
        1 => 80,
        2 => 72,
        _ => HEIGHT,
    });
}
