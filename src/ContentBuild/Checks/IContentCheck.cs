using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Checks all content for one kind of error. The build discovers every implementation and fails if one reports a problem.</summary>
public interface IContentCheck
{
    IEnumerable<Problem> Check(ContentSet content);
}
