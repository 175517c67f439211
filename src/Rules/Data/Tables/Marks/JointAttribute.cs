namespace Ironvale.Rules;

/// <summary>The name of a joint or locator in a unit's model.</summary>
public sealed class JointAttribute : ReferenceAttribute;
