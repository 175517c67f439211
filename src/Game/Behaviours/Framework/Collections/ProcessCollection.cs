namespace Ironvale.Game;

/// <summary>The behaviours of a unit template. Their order breaks priority ties and identifies them in replays.</summary>
public sealed class ProcessCollection : SOTunableCollection<ProcessList, UnitProcess>;
