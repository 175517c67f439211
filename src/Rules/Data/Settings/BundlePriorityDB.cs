/*
 * Lists bundle names lazily, in the order their rows were loaded.
 */
namespace Ironvale.Rules;

public sealed class BundlePriorityDB : DataList<BundlePriority>
{
    public IEnumerable<string> GetBundleNames() => GetValues().Select(row => row.ID);
}
