namespace Ironvale.Game;

/// <summary>A shared list of passives that is neither copied nor tuned.</summary>
/// <remarks>Unused: without a caller; passives come with the other behaviours.</remarks>
public sealed class PassiveList : SOList<Passive2>;
