/*
 * Takes each load from request to completion. Begin starts the preparation, and Arrive then either
 * builds the scene at once or queues it for Replace. Build creates the objects, and Finish marks
 * the load done.
 */
namespace Ironvale.Engine;

/// <summary>Loads scenes from bundles, in request order.</summary>
internal static class SceneLoads
{
    private static readonly List<SceneLoad> s_UnderWay = [];
    private static readonly List<SceneLoad> s_Arrived = [];
    private static readonly List<SceneLoad> s_Built = [];
    private static Task s_Last = Task.CompletedTask;

    public static SceneLoad Begin(string name, bool additive)
    {
        Resources.Open();
        var load = new SceneLoad(name, additive, LoadedContent.FindScene(name));
        if (load.Asset == null)
            Log.Error($"No loaded bundle has the scene {name}");
        // Runs before the new load is added, so that it does not drop itself.
        if (!additive)
            s_UnderWay.ForEach(static earlier => earlier.IsDropped = true);
        s_UnderWay.Add(load);
        // Waiting for the previous task too keeps a small scene from overtaking a larger one
        // requested earlier.
        s_Last = load.Asset == null ? s_Last : Task.WhenAll(s_Last, LoadedContent.Prepare(load.Asset));
        BackgroundWork.Track(s_Last, () => Arrive(load));
        return load;
    }

    /// <summary>
    /// Near the end of a frame: for a non-additive load, unloads all scenes, then builds the new one and those requested after it.
    /// </summary>
    public static void Replace()
    {
        if (s_Arrived.Count == 0)
            return;
        SceneLoad[] arrived = [.. s_Arrived];
        s_Arrived.Clear();
        while (Scenes.All.Count > 0)
            Scenes.Unload(Scenes.All[^1]);
        foreach (SceneLoad load in arrived)
            Build(load);
    }

    /// <summary>Called after the updates of a frame.</summary>
    public static void Finish()
    {
        foreach (SceneLoad load in s_Built)
            load.Done = true;
        s_Built.Clear();
    }

    internal static void Reset()
    {
        s_UnderWay.Clear();
        s_Arrived.Clear();
        s_Built.Clear();
        s_Last = Task.CompletedTask;
    }

    private static void Arrive(SceneLoad load)
    {
        s_UnderWay.Remove(load);
        // An additive load that arrives behind a waiting replacement queues as well; built now, it
        // would be unloaded by Replace.
        if (!load.IsDropped && load.Asset != null && (!load.IsAdditive || s_Arrived.Count > 0))
            s_Arrived.Add(load);
        else
            Build(load);
    }

    private static void Build(SceneLoad load)
    {
        // Dropped and missing scenes are listed too, so that Finish completes them and waiting
        // routines resume, with Scene still null.
        s_Built.Add(load);
        if (load.IsDropped || load.Asset == null)
            return;
        Scene scene = load.Scene = Scenes.Create(load.Name);
        List<SceneObject> roots = [];
        LoadedContent.Maker.Make(() => roots = LoadedContent.Maker.Templates.ReadScene((ContentNode)load.Asset.Decode()));
        foreach (SceneObject root in roots)
            scene.Adopt(root);
        // Starts once all roots are adopted: a root without a scene counts as inactive, and
        // creation hooks can already find the other roots.
        foreach (SceneObject root in roots)
            root.Lifecycle.RefreshTree();
        Scenes.RaiseLoaded(scene);
    }
}
