namespace Ironvale.Engine;

/// <summary>A value that a file gives to a member, together with what "@" means in that file.</summary>
internal readonly record struct PlannedValue(string Member, ContentNode Value, Scope Scope);
