namespace Ironvale.Game.Island;

/// <summary>A painted tile of ground.</summary>
/// <param name="Stamp">Hash of the plan that it was painted for.</param>
internal readonly record struct GroundTile(int Index, int Stamp, ReadOnlyMemory<byte> Pixels)
{
    /// <summary>Pixels along each side.</summary>
    public const int SIDE = 64;

    public const int BYTES = SIDE * SIDE * sizeof(int);
}
