namespace Ironvale.Rules;

/// <summary>The field holds a UTC date as text.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DateAttribute : Attribute;
