namespace Ironvale.Game.Developer;

/// <summary>Finds developer scenes by class name and opens one at a time.</summary>
public static class DeveloperScenes
{
    private static Scene? s_Open;

    static DeveloperScenes()
    {
        GameWorld.Register();
        Names = [.. Types.All(typeof(IDeveloperScene)).Select(type => type.Name)];
        Host.OnReset(static () => s_Open = null);
    }

    public static IReadOnlyList<string> Names { get; }

    /// <returns>False when there is no scene of this name.</returns>
    public static bool Open(string name)
    {
        if (Types.Find(name, typeof(IDeveloperScene)) is not { } type)
            return false;
        GameWorld.RegisterMaterials();
        OpenBundles();
        _ = AudioManager.Instance;
        if (s_Open != null)
            Scenes.Unload(s_Open);
        s_Open = Scenes.Create(name);
        Scenes.SetActive(s_Open);
        ((IDeveloperScene)Activator.CreateInstance(type)!).Open();
        return true;
    }

    /// <summary>Developer scenes run without a server, directly on the most recently packed content.</summary>
    internal static void OpenBundles()
    {
        string folder = Path.Combine(Resources.Folder, "bundles");
        foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [])
        {
            string name = Path.GetRelativePath(folder, file).Replace('\\', '/').Split('/', 3)[^1];

            // The lists of the content are opened by its download, which the opening battle prepares.
            bool isList = name.StartsWith(AssetBundleUtil.GetPlatformName(), StringComparison.OrdinalIgnoreCase);
            if (isList || AssetBundle.Find(name) != null || AssetBundle.Open(file) is not { } bundle)
                continue;
            StreamingBundlesManager.Instance.Enter(name, bundle);
            if (name == LocUtil.BUNDLE_NAME)
                OpenTexts(bundle);
        }

        string sheets = Path.Combine(Resources.Folder, "sheets");
        if (!DBManager.IsDataAvailable && File.Exists(sheets))
            DBManager.Source = new SheetPack(sheets);
    }

    private static void OpenTexts(AssetBundle bundle)
    {
        GameStartManager.InitializeLanuages();
        LocUtil.UpdateSources(new LanguageSource(bundle.Load<RawAsset>(LocUtil.ASSET_NAME)!.Bytes));
    }
}
