namespace Ironvale.Rules;

/// <summary>A content bundle that is fetched early; the sheet's order is the order of download.</summary>
[Sheet("BundlePriority")]
public sealed class BundlePriority
{
    public string ID = "";
}
