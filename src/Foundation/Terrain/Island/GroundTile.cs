namespace Ironvale.Game.Island;

/// <summary>A painted tile of ground.</summary>
/// <param name="Stamp">Hash of the plan that it was painted for.</param>
internal readonly record struct GroundTile(int Index, int Stamp, byte[] Pixels);
