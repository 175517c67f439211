namespace Ironvale.Engine;

/// <summary>A value that a file assigns to a member, with the scope that resolves its "@" references.</summary>
internal readonly record struct PlannedValue(string Member, ContentNode Value, Scope Scope);
