/*
 * Keeps its own copy of the awaited names and is done once Update has struck off the last of them.
 */
namespace Ironvale.Game;

/// <summary>Waits until a number of bundles are loaded.</summary>
public sealed class BundleListHandle(ABM manager, IEnumerable<string> bundleNames, bool persistent) : BaseBundleHandle(manager)
{
    private readonly List<string> m_BundleNames = [.. bundleNames];

    public override float LoadingWeight => 0;

    public override bool IsDone() => m_BundleNames.Count == 0;

    public override bool IsPersistent() => persistent;

    /// <summary>
    /// Names unknown to the manager are dropped too; otherwise the handle would wait for them
    /// forever.
    /// </summary>
    public override void Update() =>
        m_BundleNames.RemoveAll(name => !Manager!.BundleExists(name) || Manager.IsAssetBundleLoaded(name));

    public override string ToString() => string.Join(", ", m_BundleNames);
}
