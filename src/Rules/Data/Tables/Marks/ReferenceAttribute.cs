namespace Ironvale.Rules;

/// <summary>
/// Marks a string, or a list of strings, that names something in the content; an empty one names nothing. The content
/// build checks table columns, authored fields and constants alike. On a class, the mark covers all its constants.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public abstract class ReferenceAttribute : Attribute;
