using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Checks every reference of one kind, wherever a field or constant carries that mark.</summary>
internal abstract class ReferenceCheck<TMark> : IContentCheck where TMark : ReferenceAttribute
{
    public IEnumerable<Problem> Check(ContentSet content) =>
        (from reference in content.References
         where reference.Mark is TMark
         let fault = FindFault(reference, content)
         where fault != null
         select reference.Report(fault)).Distinct();

    /// <summary>Returns null when the reference is sound.</summary>
    protected abstract string? FindFault(Reference reference, ContentSet content);
}
