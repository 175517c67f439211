namespace Ironvale.Rules;

/// <summary>The name of a hero's or trooper's card.</summary>
public sealed class PersonNameAttribute : ReferenceAttribute;
