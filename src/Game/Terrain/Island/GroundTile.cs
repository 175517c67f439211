namespace Ironvale.Game.Island;

/// <summary>A finished square of painted ground and where it belongs in the texture.</summary>
internal readonly record struct GroundTile(int X, int Y, byte[] Pixels);
