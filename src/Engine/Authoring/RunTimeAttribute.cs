namespace Ironvale.Engine;

/// <summary>Takes a public field out of the authored ones: no file sets it and no copy carries it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RunTimeAttribute : Attribute;
