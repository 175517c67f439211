namespace Ironvale.Game;

/// <summary>Holds an <see cref="AttackerTargetingSO"/>.</summary>
public sealed class AttackerTargetingBehaviour : TargetingBehviour;
