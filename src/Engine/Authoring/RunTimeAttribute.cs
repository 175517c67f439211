namespace Ironvale.Engine;

/// <summary>Excludes a public field from the authored members: content can't set it and copies don't preserve it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RunTimeAttribute : Attribute;
