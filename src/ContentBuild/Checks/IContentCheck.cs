using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Looks over the whole content for one kind of fault. The build finds every class that implements it and fails
/// when one reports anything.
/// </summary>
public interface IContentCheck
{
    IEnumerable<Problem> Check(ContentSet content);
}
