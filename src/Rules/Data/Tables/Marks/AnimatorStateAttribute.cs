namespace Ironvale.Rules;

/// <summary>The name of an animator state.</summary>
public sealed class AnimatorStateAttribute : ReferenceAttribute;
