namespace Ironvale.Rules;

/// <summary>The name of a scene.</summary>
public sealed class SceneNameAttribute : ReferenceAttribute;
