namespace Ironvale.Rules;

/// <summary>The numbers of all spells.</summary>
public sealed class SpellTunablesDB() : Tunables("SpellTunables");
