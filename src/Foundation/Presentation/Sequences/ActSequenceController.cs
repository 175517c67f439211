/*
 * Runs one chain of sequencers at a time over several trees, driven by Update. Requests by id or
 * name and events sent with SendParams are only stored when they arrive; the next working update
 * serves the request first, then delivers the events, and advances the chain if the last event
 * caused no hand-over. TryPlay is the one place where a new chain replaces the old. When the chain
 * has ended or is missing, ReSequence tries the trees in order for a new one.
 */
using Ironvale.Game.Act;

namespace Ironvale.Game;

/// <summary>Keeps a chain of its trees playing: it serves requests for nodes, delivers events, and starts anew when the chain ends.</summary>
public class ActSequenceController
{
    private const int MAX_QUEUED_PARAMS = 10;
    private const string NAME = nameof(ActSequenceController);

    /// <summary>
    /// Events that wait for delivery, oldest first.
    /// </summary>
    private readonly List<ActParams> m_NewParamsList = [];

    /// <summary>In the order in which they are tried; the main tree comes last.</summary>
    private readonly ActTreeRT[] m_AllTrees;
    private readonly IActParamsFactory? m_DefaultParamsFactory;
    private ActSequencer? m_Sequencer;
    private string m_ScriptedNode = "";
    private ActParams? m_ScriptedParams;
    private int m_NodeID = Node.INVALID_ID;
    private ActParams? m_NodeIDParams;
    private string m_StartNode = "";
    private int m_StartNodeID = Node.INVALID_ID;
    private ActParams? m_StartNodeParams;
    private string m_DebugID;
    private bool m_Resequence;
    /// <summary>
    /// Set by ForceUpdate, and makes the next call of Update do nothing but clear it.
    /// </summary>
    private bool m_UpdatedThisFrame;

    public ActSequenceController(string owner, ActTree? mainTree, IEnumerable<ActTree?> secondaryTrees, IActParamsFactory? factory)
    {
        m_DebugID = $"{owner}.{mainTree?.Name}";
        // Missing trees are left out here, so the main tree is last only if there is one;
        // otherwise the last secondary tree takes that place.
        m_AllTrees = [.. secondaryTrees.Append(mainTree).OfType<ActTree>().Select(static tree => new ActTreeRT(tree))];
        m_DefaultParamsFactory = factory;
    }

    public ActSequencer? GetSequencer() => m_Sequencer;

    public IReadOnlyList<ActTreeRT> GetAllRuntimeTrees() => m_AllTrees;

    public ActTreeRT? GetMainRuntimTree() => m_AllTrees.LastOrDefault();

    public string SequencerToString() => m_Sequencer?.ToStringRecursive("") ?? "";

    public bool IsPlaying(string name) => m_Sequencer?.IsPlaying(name) == true;

    public bool IsPlaying(int id) => m_Sequencer?.IsPlaying(id) == true;

    public void SetDebugID(string id) => m_DebugID = id;

    /// <summary>
    /// Takes effect at the next Start or Reset. A start id wins over a start name, and both share
    /// one params field, so the later call decides the params.
    /// </summary>
    public void SetStartNode(int id, ActParams? parameters)
    {
        m_StartNodeID = id;
        m_StartNodeParams = parameters;
    }

    public void SetStartNodeName(string name, ActParams? parameters)
    {
        m_StartNode = name;
        m_StartNodeParams = parameters;
    }

    public void Start()
    {
        // Reset only places the request for the start node; the trees are initialised before
        // ForceUpdate serves it.
        Reset();
        ActParams parameters = CreateDefaultParams();
        foreach (ActTreeRT tree in m_AllTrees)
            tree.Initialize(parameters);
        ForceUpdate();
    }

    public void Stop()
    {
        DropChain();
        ClearParams();
    }

    public void Reset()
    {
        ClearParams();
        if (m_StartNodeID != Node.INVALID_ID)
            PlayNode(m_StartNodeID, m_StartNodeParams);
        else if (m_StartNode.Length > 0)
            PlayNode(m_StartNode, m_StartNodeParams);
        else
            m_Resequence = true;
    }

    public void EditorRebuildTree()
    {
        foreach (ActTreeRT tree in m_AllTrees)
            tree.EditorRebuildTree(CreateDefaultParams());
    }

    /// <summary>Served at the next update, unless a node is requested by id.</summary>
    public void PlayNode(string name, ActParams? parameters)
    {
        if (m_NodeID != Node.INVALID_ID)
        {
            Log.Warning($"{NAME}.PlayNode() Can't play {name} node id {m_NodeID}");
            return;
        }

        m_ScriptedNode = name;
        m_ScriptedParams = parameters;
        // Events that were waiting belong to the time before the request, so they are dropped. The
        // params of the request are held apart from that queue.
        ClearParams();
    }

    /// <summary>
    /// Replaces a pending name and any earlier id. As a name is refused while an id waits, at most
    /// one request is pending.
    /// </summary>
    public void PlayNode(int id, ActParams? parameters)
    {
        if (m_ScriptedNode.Length > 0)
            Log.Warning($"{NAME}.PlayNodeID() Node id {id} overrides node name {m_ScriptedNode}");
        m_ScriptedNode = "";
        m_ScriptedParams = null;
        m_NodeID = id;
        m_NodeIDParams = parameters;
        ClearParams();
    }

    public void SendParams(ActParams? parameters)
    {
        // An event that finds the queue full is lost and is not marked as processed.
        if (parameters == null)
            Log.Error($"{NAME}.SendParams() sent null params!");
        else if (m_NewParamsList.Count >= MAX_QUEUED_PARAMS)
            Log.Error($"{NAME}.SendParams() params list already full!");
        else
            m_NewParamsList.Add(parameters);
    }

    public void FilterParams(IActParamsFilter filter) => DropParams(parameters => !filter.AllowParams(parameters));

    public void ClearParams() => DropParams(static _ => true);

    /// <summary>Updates now, in place of the next regular update.</summary>
    public void ForceUpdate()
    {
        // The flag must be cleared first, or a second forced update in a row would be skipped. It
        // is set afterwards to use up the next regular update.
        m_UpdatedThisFrame = false;
        Update();
        m_UpdatedThisFrame = true;
    }

    public void Update()
    {
        if (m_UpdatedThisFrame)
        {
            m_UpdatedThisFrame = false;
        }
        else if (m_AllTrees.Length == 0)
        {
            Log.Error($"{NAME}.Update() anim state controller has no trees");
        }
        else if (m_Resequence)
        {
            // This takes the whole update, so a requested node waits for the one after.
            m_Resequence = false;
            ReSequence();
        }
        else
        {
            PlayScriptedNodeID();
            PlayScriptedNode();
            // After a hand-over the chain is not advanced until the next update.
            if (!UpdateParams())
                Advance();
        }
    }

    protected virtual ActParams CreateDefaultParams() => m_DefaultParamsFactory?.CreateParams() ?? new ActParams();

    private void Advance()
    {
        if (m_Sequencer == null)
        {
            ReSequence();
            return;
        }

        if (!m_Sequencer.Update(Time.Step))
            ReSequence();
        // Delivers events that were queued while the chain advanced, without waiting for the next
        // update.
        UpdateParams();
    }

    private void ReSequence()
    {
        DropChain();
        // Any stops at the first tree that can play, so the main tree is reached only if the ones
        // before it fail. If none can, there is no chain and the next update tries again.
        _ = m_AllTrees.Any(tree => TryPlay(tree, null, static root => root.Initialize()));
    }

    private void PlayScriptedNodeID()
    {
        if (m_NodeID == Node.INVALID_ID)
            return;
        int id = m_NodeID;
        ActParams? parameters = m_NodeIDParams;
        // The request is cleared before it is played, so that one made while the node starts is
        // not wiped out.
        m_NodeID = Node.INVALID_ID;
        m_NodeIDParams = null;
        // Ids are looked up in the last tree only, whereas names are tried in all of them. If the
        // id fails, the present chain plays on.
        if (!TryPlay(m_AllTrees[^1], parameters, root => root.InitializeWithNodeID(id)))
            Log.Warning($"{NAME}.PlayScriptedNodeID() Node ID {id} FAILED ");
    }

    private void PlayScriptedNode()
    {
        string name = m_ScriptedNode;
        ActParams? parameters = m_ScriptedParams;
        m_ScriptedNode = "";
        m_ScriptedParams = null;
        // A node that is already playing is not restarted, and the params of the request go
        // unused.
        if (name.Length == 0 || IsPlaying(name))
            return;
        foreach (ActTreeRT tree in m_AllTrees)
        {
            if (TryPlay(tree, parameters, root => root.InitializeWithNodeName(name)))
                return;

            // The attempt has used the params up, and the next tree would refuse them.
            if (tree != m_AllTrees[^1])
                parameters?.Reset();
        }
    }

    /// <summary>
    /// The new chain is initialised before the old one is dropped, so a failed attempt leaves the
    /// old one running. The update with a step of 0 lets the new chain act at its very start,
    /// without moving its clock.
    /// </summary>
    private bool TryPlay(ActTreeRT tree, ActParams? parameters, Func<ActSequencer, bool> initialize)
    {
        var root = new ActSequencer(tree, parameters ?? CreateDefaultParams());
        if (!initialize(root))
            return false;
        DropChain();
        m_Sequencer = root;
        root.Play();
        root.Update(0);
        return true;
    }

    /// <returns>Whether the last event caused a hand-over.</returns>
    private bool UpdateParams()
    {
        if (m_Sequencer?.IsPlaying() != true)
        {
            Log.Error($"{m_DebugID}.UpdateParams() ActSequencer is not playing so can't send params {Time.Now}");
            return false;
        }

        bool handedOver = false;
        while (m_NewParamsList is [var next, ..])
        {
            // Taken off the queue before delivery, since handling it may add or clear events.
            m_NewParamsList.RemoveAt(0);
            handedOver = m_Sequencer.NewParams(next);
        }

        return handedOver;
    }

    private void DropChain()
    {
        m_Sequencer?.Stop();
        m_Sequencer = null;
    }

    private void DropParams(Predicate<ActParams> isDropped)
    {
        // FindAll returns a list of its own, so removing from the queue inside the loop is
        // allowed. Marking an event as processed lets its sender see that it is done with, instead
        // of finding the state None.
        foreach (ActParams dropped in m_NewParamsList.FindAll(isDropped))
        {
            dropped.Process();
            m_NewParamsList.Remove(dropped);
        }
    }
}
