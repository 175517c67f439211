/*
 * Ties an ActSequenceController to the life of a scene object. WhenCreated() builds it and sets
 * the start node, WhenStarted() starts it and EachFrame() updates it, while calls about nodes and
 * params are passed straight on to it. SafeDestroy() only raises a flag, which ends the updates
 * and lets AfterFrame() stop the controller.
 */
namespace Ironvale.Game;

/// <summary>Plays sequence trees on a scene object. Call <see cref="SafeDestroy()"/> before it goes, so that its tracks can end.</summary>
public class ActTreeController : Behaviour, IActParamsFactory
{
    public ActTree? m_Tree;
    public ActTree?[] m_SecondaryTrees = [];
    public string m_StartNode = "";

    /// <summary>
    /// Null until WhenCreated() has run, so the methods that forward to it can't be called earlier.
    /// </summary>
    private ActSequenceController m_Controller = null!;
    /// <summary>
    /// Never cleared once set, so the object can't resume playing. It says that the end was
    /// requested, not that the tracks have already ended.
    /// </summary>
    private bool m_SafeDestroy;

    /// <summary>An object with controllers stays; only their chains stop.</summary>
    public static void SafeDestroy(SceneObject target)
    {
        ActTreeController[] controllers = [.. target.Components.OfType<ActTreeController>()];
        foreach (ActTreeController controller in controllers)
            controller.SafeDestroy();
        if (controllers.Length == 0)
            World.DestroyNow(target);
    }

    /// <summary>
    /// Returns new params at each call, since ActSequencer refuses params that were processed
    /// before and not reset.
    /// </summary>
    public virtual ActParams CreateParams() => new GOParams(Object);

    public ActSequenceController GetController() => m_Controller;

    public ActTree? GetSourceTree() => m_Tree;

    public IReadOnlyList<ActTreeRT> GetAllRuntimeTrees() => m_Controller.GetAllRuntimeTrees();

    public bool GetDestroy() => m_SafeDestroy;

    public void SafeDestroy() => m_SafeDestroy = true;

    public void SetStartNode(int id, ActParams? parameters) => m_Controller.SetStartNode(id, parameters);

    public void PlayNode(string name, ActParams? parameters) => m_Controller.PlayNode(name, parameters);

    public void PlayNode(int id, ActParams? parameters) => m_Controller.PlayNode(id, parameters);

    public void SendParams(ActParams parameters) => m_Controller.SendParams(parameters);

    public void Reset() => m_Controller.Reset();

    public bool IsPlaying(string name) => m_Controller.IsPlaying(name);

    public bool IsPlaying(int id) => m_Controller.IsPlaying(id);

    public void EditorRebuildTree() => m_Controller.EditorRebuildTree();

    protected override void WhenCreated()
    {
        // Passes itself as the factory, so an override of CreateParams() decides what the chains
        // of this object act on.
        m_Controller = new ActSequenceController(Name + Id, m_Tree, m_SecondaryTrees, this);
        m_Controller.SetStartNodeName(m_StartNode, null);
    }

    protected override void WhenStarted()
    {
        m_Controller.SetDebugID($"{Name}.{m_Tree?.Name}");
        m_Controller.Start();
    }

    protected override void EachFrame()
    {
        if (!m_SafeDestroy)
            m_Controller.Update();
    }

    protected override void AfterFrame()
    {
        if (m_SafeDestroy)
            m_Controller.Stop();
    }

    /// <summary>
    /// Raising the flag here also keeps the two checks below from reporting an object that goes
    /// down with the application.
    /// </summary>
    protected override void WhenQuitting() => SafeDestroy();

    protected override void WhenDisabled()
    {
        if (!m_SafeDestroy)
            Log.Warning($"{nameof(ActTreeController)} should not be disabled");
    }

    protected override void WhenDestroyed()
    {
        if (!m_SafeDestroy)
            Log.Error($"An object with an {nameof(ActTreeController)} must be destroyed through {nameof(SafeDestroy)}");
    }
}
