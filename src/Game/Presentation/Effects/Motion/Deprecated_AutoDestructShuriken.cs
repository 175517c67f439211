namespace Ironvale.Game;

/// <summary>Does nothing; it lets templates that still carry it load.</summary>
public sealed class Deprecated_AutoDestructShuriken : Behaviour;
