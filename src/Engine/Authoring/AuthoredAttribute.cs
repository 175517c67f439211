namespace Ironvale.Engine;

/// <summary>
/// Lets content files set a private field or a property, and copies keep it. Public fields need no mark.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
