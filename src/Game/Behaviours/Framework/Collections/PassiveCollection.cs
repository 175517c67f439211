namespace Ironvale.Game;

/// <summary>Several passive lists read as one.</summary>
public sealed class PassiveCollection : SOCollection<PassiveList, Passive2>;
