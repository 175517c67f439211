namespace Ironvale.Game;

/// <summary>Holds a <see cref="HealTargetingSO"/>; a healer keeps it on either team.</summary>
public sealed class HealTargetingBehaviour : BaseTargetingBehaviour;
