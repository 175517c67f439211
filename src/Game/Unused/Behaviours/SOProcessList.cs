namespace Ironvale.Game;

/// <summary>A list of behaviours that several unit templates share.</summary>
/// <remarks>Unused: units bring their lists themselves.</remarks>
public sealed class SOProcessList : SOTunableList<ProcessList, UnitProcess>;
