namespace Ironvale.Rules;

/// <summary>The tuning values of all abilities.</summary>
public sealed class AbilityTunablesDB() : Tunables("AbilityTunables");
