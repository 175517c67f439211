namespace Ironvale.Game;

/// <summary>The flash of a bar that has just grown.</summary>
public sealed class UIBarFlashAnimation : UIMaterialAnimation;
