namespace Ironvale.Game;

/// <summary>An action that its owner tunes and pushes onto units.</summary>
public sealed class TunableActionReference : SOTunableReference<Action2>;
