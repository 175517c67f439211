/*
 * Runs a chain of nodes with one sequencer per level, each owning the one below. The chain is
 * chosen first, then started with Play() and advanced by Update() until that returns false or
 * Stop() cuts it short. Each level moves its own timer and tracks and then its child, and replaces
 * that child when an opportunity of the child's node is taken. A leaf ends once none of its tracks
 * is alive, and this end travels up through the results of Update().
 */
using Ironvale.Game.Act;

namespace Ironvale.Game;

/// <summary>Plays one node of a tree. With its child, and that one's child, it forms the chain from the root down to a leaf.</summary>
public sealed partial class ActSequencer
{
    private const float NOT_PLAYING = -1;

    private readonly ActTreeRT m_Tree;
    private readonly ActNodeRT m_Node;
    private readonly ActSequencer? m_ParentSequencer;
    /// <summary>
    /// Levels brought in by an event hold that event's params, while the levels above keep their
    /// own.
    /// </summary>
    private readonly ActParams m_Params;
    private ActSequencer? m_ChildSequencer;
    /// <summary>
    /// Also the playing flag: any value below 0 reads as stopped, so a scale or delta must not
    /// carry a running timer under 0.
    /// </summary>
    private float m_Timer = NOT_PLAYING;
    private float m_TimeScale = 1;

    public ActSequencer(ActTreeRT tree, ActParams parameters)
        : this(null, tree, tree.GetRoot(), parameters)
    {
    }

    private ActSequencer(ActSequencer? parent, ActTreeRT tree, ActNodeRT node, ActParams parameters)
    {
        m_ParentSequencer = parent;
        m_Tree = tree;
        m_Node = node;
        m_Params = parameters;
    }

    public ActTreeRT GetTree() => m_Tree;

    public ActNodeRT GetNode() => m_Node;

    public ActParams GetParams() => m_Params;

    public float GetTimer() => m_Timer;

    public ActSequencer? GetChildSequencer() => m_ChildSequencer;

    public ActSequencer GetLeafSequencer() => m_ChildSequencer?.GetLeafSequencer() ?? this;

    public ActSequencer GetRootSequencer() => m_ParentSequencer?.GetRootSequencer() ?? this;

    public bool IsPlaying() => m_Timer >= 0;

    /// <summary>Only looks at this level and the next.</summary>
    public bool IsPlaying(string name) => m_Node.GetName() == name || m_ChildSequencer?.m_Node.GetName() == name;

    public bool IsPlaying(int id) => m_Node.GetID() == id || m_ChildSequencer?.IsPlaying(id) == true;

    /// <summary>
    /// Each level applies its own factor to the raw delta, so factors don't multiply: with 2 on
    /// three levels the leaf runs at double speed, not eightfold. A child created later starts at
    /// 1.
    /// </summary>
    public void SetTimeScale(float scale)
    {
        m_TimeScale = scale;
        m_ChildSequencer?.SetTimeScale(scale);
    }

    public void SetNodeTimeScale(float scale, int id)
    {
        if (m_Node.GetID() == id)
            SetTimeScale(scale);
        else
            m_ChildSequencer?.SetNodeTimeScale(scale, id);
    }

    public void ClearTimeScale() => SetTimeScale(1);

    public void Play()
    {
        if (IsPlaying())
        {
            Log.Error($".Play() {m_Node.GetName()} is already being played, call StopPlaying() first.");
            return;
        }

        m_Timer = 0;
        m_Params.Play(m_Node.GetID());
        foreach (ActTrack track in m_Node.GetTracks())
            track.StateEnter(m_Params);
        m_Node.GetConditions()?.StateEnter(m_Params);
        m_ChildSequencer?.Play();
    }

    /// <returns>Whether the chain is still playing.</returns>
    public bool Update(float deltaTime)
    {
        if (!IsPlaying())
        {
            Log.Error($".UpdateRecursive() Trying to call Update() on {m_Node.GetName()} which isn't playing anything, call Play() first");
            return false;
        }

        m_Timer += m_TimeScale * deltaTime;
        foreach (ActTrack track in m_Node.GetTracks())
            track.StateUpdate(m_Timer, m_Params);
        // With a child, only the child or its successor keeps this level going; even a live master
        // track here doesn't prolong it.
        if (m_ChildSequencer != null ? UpdateChild(m_ChildSequencer, deltaTime) : m_Node.GetTracks().Any(static track => track.Alive()))
            return true;
        StopSelf(interrupted: false);
        return false;
    }

    public void Stop() => StopSelf(interrupted: true);

    public void StopChild()
    {
        m_ChildSequencer?.Stop();
        m_ChildSequencer = null;
    }

    /// <summary>Offers an event to the chain, the deepest level first.</summary>
    /// <returns>Whether it caused a hand-over.</returns>
    public bool NewParams(ActParams parameters) => TryProcess(parameters, nameof(NewParams)) && NewParamsRecursive(parameters);

    /// <summary>A snapshot of the chain; tree, nodes and params are shared.</summary>
    public ActSequencer Copy()
    {
        var copy = (ActSequencer)MemberwiseClone();
        copy.m_ChildSequencer = m_ChildSequencer?.Copy();
        return copy;
    }

    public string ToStringRecursive(string prefix)
    {
        string path = $"{prefix}.{m_Node.GetName()}";
        return m_ChildSequencer?.ToStringRecursive(path) ?? path;
    }

    private bool UpdateChild(ActSequencer child, float deltaTime)
    {
        // Open opportunities come before the child's own update, so a hand-over here skips the old
        // child's update and leaves the new child's first one to the next call. A child that
        // already ended within the Update(0) below isn't updated again but goes on to the
        // opportunities at the end.
        if (TrySequenceNode(child.m_Node, m_Params, onEnd: false, polling: true) || (child.IsPlaying() && child.Update(deltaTime)))
            return true;
        if (!TrySequenceNode(child.m_Node, m_Params, onEnd: true, polling: false))
            return false;
        // The field now holds the successor, while the parameter is still the old child. Its
        // result can be ignored, as the next call deals with a successor that ended at once.
        m_ChildSequencer!.Update(0);
        return true;
    }

    private void StopSelf(bool interrupted)
    {
        // A child that ended by itself is stopped again through StopChild(); without this check
        // its tracks would exit twice, the second time as interrupted.
        if (!IsPlaying())
            return;
        m_Params.Stop(m_Node.GetID(), interrupted);
        foreach (ActTrack track in m_Node.GetTracks())
            track.StateExit(m_Params, interrupted);
        m_Node.GetConditions()?.StateExit();
        m_Timer = NOT_PLAYING;
        StopChild();
    }

    private bool NewParamsRecursive(ActParams parameters)
    {
        if (!IsPlaying())
        {
            Log.Error($".NewParamsRecursive() Can't update params for {m_Node.GetName()} since it's not playing");
            return false;
        }

        return m_ChildSequencer is { } child
            && (child.NewParamsRecursive(parameters) || TrySequenceNode(child.m_Node, parameters, onEnd: false, polling: false));
    }

    private bool TrySequenceNode(ActNodeRT from, ActParams parameters, bool onEnd, bool polling)
    {
        foreach ((NodeSequence opportunity, ActNodeRT target) in from.GetOpportunities() ?? [])
        {
            bool isOpen = onEnd ? opportunity.IsAvailableOnEnd() : opportunity.IsAvailable(m_Timer);
            // Earlier opportunities win. SwitchChild() has to be tested last because it stops the
            // old child on success; if the target finds no chain, the old child stays and the
            // search goes on.
            if (isOpen && target.EvaluateConditions(parameters, 0, polling) && SwitchChild(target, parameters, Node.INVALID_ID))
            {
                m_ChildSequencer!.Play();
                return true;
            }
        }

        return false;
    }
}
