namespace Ironvale.Game;

/// <summary>Does nothing; it lets templates that still carry it load.</summary>
/// <remarks>Unused: retired, for templates that still carry it.</remarks>
public sealed class Deprecated_AutoDestructShuriken : Behaviour;
