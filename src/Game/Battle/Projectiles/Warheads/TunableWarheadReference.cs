namespace Ironvale.Game;

/// <summary>A warhead that its owner tunes and attaches to projectiles.</summary>
public sealed class TunableWarheadReference : SOTunableReference<Warhead>;
