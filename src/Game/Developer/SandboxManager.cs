/*
 * Loads one asset bundle and publishes the names of its templates through static members. The
 * first instance becomes the singleton and survives scene changes; its coroutine fills m_Names
 * once. Until then, or without an instance, Count is 0, GetAt returns null and IsSandbox returns
 * false, so callers have to wait for Count.
 */
using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>Lists the experimental bases that a designer has put into the bundle "sandboxbases".</summary>
public sealed class SandboxManager : Behaviour
{
    private const string BUNDLE = "sandboxbases";

    private static SandboxManager? s_Singleton;

    private string[] m_Names = [];

    public static int Count => Names.Length;

    private static string[] Names => s_Singleton.Exists() ? s_Singleton.m_Names : [];

    public static bool IsSandbox(string name) => Names.Contains(name);

    public static string? GetAt(int index) => Names.ElementAtOrDefault(index);

    protected override void WhenCreated()
    {
        // A second instance removes itself, so the names already loaded stay in use.
        if (s_Singleton.Exists())
        {
            Log.Info($"SandboxManager already exists: {Name} in {Object.Scene?.Name}");
            World.Destroy(Object);
            return;
        }

        s_Singleton = this;
        Object.KeepAcrossScenes();
    }

    protected override void WhenStarted() => Run(Load());

    private IEnumerator Load()
    {
        yield return Wait.Until(static () => ABMs.Initialized() && DBManager.IsDataAvailable);
        BraskABM.Instance.LoadBundle(BUNDLE, persistent: true, includeDependencies: true);
        yield return Wait.Until(static () => AssetBundle.Find(BUNDLE) != null);
        // Ordinal order keeps each index the same whatever the culture of the machine.
        m_Names = [.. AssetBundle.Find(BUNDLE)!.LoadAll<Template>().Select(static template => template.Name).Order(StringComparer.Ordinal)];
    }
}
