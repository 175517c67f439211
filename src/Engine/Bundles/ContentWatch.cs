namespace Ironvale.Engine;

/// <summary>
/// Hot reload for developers: reloads the content next to the program whenever it is repacked. New copies get the new values; objects
/// already in the world are unchanged.
/// </summary>
public sealed class ContentWatch : Behaviour
{
    private const float PAUSE = .5f;
    private const string MARK = "state.json";

    private DateTime m_Seen;
    private double m_Next;

    private static string Mark => Path.Combine(Resources.Folder, MARK);

    protected internal override void WhenCreated()
    {
        m_Seen = File.GetLastWriteTimeUtc(Mark);
        Object.KeepAcrossScenes();
    }

    protected internal override void EachFrame()
    {
        if (Time.RealNow < m_Next)
            return;
        m_Next = Time.RealNow + PAUSE;
        DateTime packed = File.GetLastWriteTimeUtc(Mark);
        if (packed == m_Seen)
            return;
        m_Seen = packed;
        Reload();
        Log.Info("The content was reloaded");
    }

    /// <summary>Reloads all bundles together, because assets may depend on other bundles.</summary>
    private static void Reload()
    {
        Dictionary<string, string> files = Directory.GetFiles(Resources.Folder, "*", SearchOption.AllDirectories)
            .GroupBy(file => Path.GetRelativePath(Resources.Folder, file).Replace('\\', '/'))
            .ToDictionary(file => file.Key, file => file.First());
        List<(BundledAsset Asset, IReadOnlyList<EngineObject> Old)> renewed = [];
        foreach (AssetBundle bundle in AssetBundle.All.ToList())
        {
            string? file = files.FirstOrDefault(one => one.Key == bundle.Name || one.Key.EndsWith("/" + bundle.Name, StringComparison.Ordinal)).Value;
            if (file != null && AssetBundle.Peek(file) is { } newer)
            {
                renewed.AddRange(bundle.Reload(newer));
                World.DestroyNow(newer);
            }
        }

        foreach ((BundledAsset asset, IReadOnlyList<EngineObject> old) in renewed.Where(one => one.Old.Count > 0))
            UpdateInPlace(asset, old);
    }

    /// <summary>Updates old templates and data assets in place, so that existing references see the new values.</summary>
    private static void UpdateInPlace(BundledAsset asset, IReadOnlyList<EngineObject> old)
    {
        foreach (EngineObject known in old)
        {
            EngineObject? newer = asset.Get(known.GetType());
            if (known is Template template && newer is Template other)
                template.ReplaceWith(other);
            else if (known is DataAsset data && newer is DataAsset values)
                AuthoredType.Of(data.GetType()).Copy(values, data, new CopyContext());
        }
    }
}
