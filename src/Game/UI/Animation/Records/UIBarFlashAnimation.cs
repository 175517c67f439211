namespace Ironvale.Game;

/// <summary>A bar that has just grown lights up.</summary>
public sealed class UIBarFlashAnimation : UIMaterialAnimation;
