namespace Ironvale.Game;

/// <summary>Several passive lists read as one.</summary>
/// <remarks>Unused: without a caller; passives come with the other behaviours.</remarks>
public sealed class PassiveCollection : SOCollection<PassiveList, Passive2>;
