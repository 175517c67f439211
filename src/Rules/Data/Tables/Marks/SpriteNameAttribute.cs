namespace Ironvale.Rules;

/// <summary>The field holds the name of a picture; empty for none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SpriteNameAttribute : Attribute;
