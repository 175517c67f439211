namespace Ironvale.Engine;

/// <summary>
/// Marks a private field or a property as settable from content files and preserved by copies. Public fields need no attribute.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
