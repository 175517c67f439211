namespace Ironvale.Game.Graph;

/// <summary>Marks a kind of requirement that may occur more than once in a branch or group.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AllowMultipleRequirementAttribute : Attribute;
