using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>A name that content or code refers to.</summary>
/// <param name="Source">The file, sheet or class that contains it.</param>
/// <param name="Member">The marked field, as <c>Class.Field</c>.</param>
/// <param name="Owner">The component, data asset or animator that contains it; null for table cells and constants.</param>
public sealed record Reference(ReferenceAttribute Mark, string Name, string Source, string Member, EngineObject? Owner = null)
{
    public Problem Report(string message) => new(Source, Name, Member, message);
}
