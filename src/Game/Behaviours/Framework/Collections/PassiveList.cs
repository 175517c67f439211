namespace Ironvale.Game;

/// <summary>A shared list of passives that is neither copied nor tuned.</summary>
public sealed class PassiveList : SOList<Passive2>;
