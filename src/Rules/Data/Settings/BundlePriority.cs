namespace Ironvale.Rules;

/// <summary>A content bundle that is downloaded early, in sheet order.</summary>
[Sheet("BundlePriority")]
public sealed class BundlePriority
{
    public string ID = "";
}
