namespace Ironvale.Rules;

/// <summary>The numbers of all abilities.</summary>
public sealed class AbilityTunablesDB() : Tunables("AbilityTunables");
