namespace Ironvale.Rules;

/// <summary>The name of a template, such as an effect. Fields of type <c>Template</c> are checked when they are read.</summary>
public sealed class TemplateNameAttribute : ReferenceAttribute;
