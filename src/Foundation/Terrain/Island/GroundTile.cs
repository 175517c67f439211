namespace Ironvale.Game.Island;

/// <summary>A painted tile of ground and its position in the texture.</summary>
internal readonly record struct GroundTile(int X, int Y, byte[] Pixels);
