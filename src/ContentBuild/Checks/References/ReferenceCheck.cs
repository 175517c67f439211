using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Checks every field and constant that carries one kind of reference attribute.</summary>
internal abstract class ReferenceCheck<TMark> : IContentCheck where TMark : ReferenceAttribute
{
    public IEnumerable<Problem> Check(ContentSet content) =>
        (from reference in content.References
         where reference.Mark is TMark
         let fault = FindError(reference, content)
         where fault != null
         select reference.Report(fault)).Distinct();

    /// <summary>Returns null if the reference is valid.</summary>
    protected abstract string? FindError(Reference reference, ContentSet content);
}
