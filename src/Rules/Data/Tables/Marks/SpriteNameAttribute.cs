namespace Ironvale.Rules;

/// <summary>The field holds the name of a sprite; may be empty.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SpriteNameAttribute : Attribute;
