namespace Ironvale.Rules;

/// <summary>The tuning values of all spells.</summary>
public sealed class SpellTunablesDB() : Tunables("SpellTunables");
