namespace Ironvale.Game;

/// <summary>A passive that its owner tunes and pushes onto units.</summary>
public sealed class TunablePassiveReference : SOTunableReference<Passive2>;
