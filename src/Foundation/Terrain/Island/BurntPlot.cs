namespace Ironvale.Game.Island;

/// <summary>The footprint of a building that was destroyed.</summary>
/// <param name="Paint">The colour of the building.</param>
internal readonly record struct BurntPlot(Plot Plot, Vector3 Paint);
