/*
 * Fills a dictionary of graphs, keyed by asset name, while the scene loads. LoadingUpdate waits
 * for the databases, requests the graphs that the survival tracks name, waits for the handles and
 * passes each result to Store, which keeps a graph only if FindFault reports nothing. GetGraph
 * therefore returns null until loading has finished, in BattleLite, and for a graph that is
 * missing or faulty.
 */
using System.Collections;

namespace Ironvale.Game.Graph;

/// <summary>Loads the graph of every survival track while its scene loads.</summary>
public sealed class NodeGraphLoader : BaseLoadingBehaviour
{
    public const string BUNDLE_NAME = "graph";

    private static NodeGraphLoader? s_Instance;

    private readonly Dictionary<string, NodeGraph> m_Graphs = [];

    public static NodeGraphLoader Instance
    {
        get
        {
            if (!s_Instance.Exists())
                s_Instance = World.First<NodeGraphLoader>() ?? World.Create(nameof(NodeGraphLoader)).Add<NodeGraphLoader>();
            return s_Instance;
        }
    }

    public NodeGraph? GetGraph(string assetName) => m_Graphs.GetValueOrDefault(assetName);

    public T? GetGraph<T>(string assetName)
        where T : NodeGraph => GetGraph(assetName) as T;

    protected override IEnumerator LoadingUpdate()
    {
        Log.Info("******************** NODE GRAPH LOADER START LOADING UPDATE");
        if (Modes.Current == GameMode.BattleLite)
        {
            Log.Info("Exiting NodeGraphLoader.LoadingUpdate() because we are in BattleLite");
            yield break;
        }

        yield return Wait.Until(static () => !DataABM.Instance.IsLoading && DBManager.IsDataAvailable);
        // Distinct is needed because ToDictionary throws on a repeated key, and two tracks may
        // name the same graph.
        var handles = SurvivalComponentDB.Instance.GetValues().Select(static track => track.GraphAssetName).Distinct()
            .ToDictionary(static name => name, static name => BraskABM.Instance.LoadAssetAsync<NodeGraph>(BUNDLE_NAME, name));
        yield return Wait.Until(() => handles.Values.All(HandleIsDone));

        foreach ((string name, BundleAssetHandle<NodeGraph> handle) in handles)
            Store(name, handle.GetAsset());
        Log.Info("******************** NODE GRAPH LOADER DONE LOADING UPDATE");
    }

    private static bool HandleIsDone(BundleAssetHandle<NodeGraph> handle) => handle.IsDone();

    private void Store(string name, NodeGraph? graph)
    {
        // Rejecting graphs with cycles here matters later: the walk in
        // WorldMapGraph.GetUseableNodesFromParent has no guard of its own against them.
        if ((graph == null ? "is missing" : graph.FindFault()) is { } fault)
            Log.Error($"The node graph {name} {fault}");
        else
            m_Graphs[name] = graph!;
    }
}
