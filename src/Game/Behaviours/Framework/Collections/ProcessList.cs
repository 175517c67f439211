namespace Ironvale.Game;

/// <summary>Behaviours of a unit that apply under one requirement.</summary>
public sealed class ProcessList : TunableList<UnitProcess>;
