namespace Ironvale.Game;

/// <summary>A list of behaviours that several unit templates share.</summary>
public sealed class SOProcessList : SOTunableList<ProcessList, UnitProcess>;
