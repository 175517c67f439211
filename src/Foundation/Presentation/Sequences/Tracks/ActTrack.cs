namespace Ironvale.Game;

/// <summary>A timed action that runs while its node plays. A leaf node lives as long as one of its master tracks.</summary>
public class ActTrack : DataAsset
{
    /// <summary>Seconds after the node started.</summary>
    public float m_StartTime;

    /// <summary>Negative means that it ends with the node.</summary>
    public float m_EndTime = -1 / 30f;
    public int m_NodeID;
    public bool m_Active = true;
    public bool m_Master;

    private bool m_Started;
    private bool m_Ended;

    public enum EndEventType
    {
        EndTime,

        /// <summary>It only starts.</summary>
        NoEndEvent,

        /// <summary>Ends at its end time, even a negative one.</summary>
        PositiveEndTime,

        /// <summary>Always ends with the node.</summary>
        NegativeEndTime,
    }

    protected ActTreeRT? Tree { get; private set; }

    protected ActNodeRT? Node { get; private set; }

    private (float End, bool IsMaster, int Id) SortKey => (HasNegativeEndTime() ? float.MaxValue : GetEndTime(), IsMaster(), Id);

    public static int GetContextMask() => 1;

    /// <summary>The order in an editor.</summary>
    public virtual int CompareTo(object? other) => other switch
    {
        ActTrack track when !Util.Approximately(m_StartTime, track.m_StartTime) => m_StartTime.CompareTo(track.m_StartTime),
        ActTrack track => SortKey.CompareTo(track.SortKey),
        _ => 0,
    };

    public virtual EndEventType GetEndEventType() => EndEventType.EndTime;

    public virtual float EditorDisplayDuration() => -1;

    public virtual Color EditorGetColor() => new(.5f, .5f, .5f, 1);

    public int GetNodeID() => m_NodeID;

    public bool IsActive() => m_Active;

    public float GetStartTime() => m_StartTime;

    public float GetEndTime() => GetEndEventType() switch
    {
        EndEventType.NegativeEndTime => -1,
        EndEventType.NoEndEvent => m_StartTime,
        _ => m_EndTime,
    };

    public float EditorDisplayEndTime() => HasNegativeEndTime() && EditorDisplayDuration() >= 0 ? m_StartTime + EditorDisplayDuration() : GetEndTime();

    public bool HasNegativeEndTime() => GetEndTime() < 0;

    public bool HasEndEvent() => GetEndEventType() != EndEventType.NoEndEvent;

    /// <summary>0 if it only starts; -1 if it ends with the node.</summary>
    public float GetDuration()
    {
        if (!HasEndEvent())
            return 0;
        return GetEndTime() < Util.EPSILON ? -1 : GetEndTime() - m_StartTime;
    }

    public bool IsMaster() => ForceMaster() || (!ForceSlave() && HasEndEvent() && m_Master);

    public bool AllowMasterOrSlave() => !ForceMaster() && !ForceSlave() && HasEndEvent();

    public bool Alive() => IsMaster() && (!m_Started || (!m_Ended && HasEndEvent()));

    /// <returns>False if it can't run for this owner.</returns>
    public bool Initialize(ActTreeRT tree, ActNodeRT node, ActParams parameters)
    {
        Tree = tree;
        Node = node;
        return OnInitialize(parameters);
    }

    public void StateEnter(ActParams parameters)
    {
        m_Started = m_Ended = false;
        if (Util.Approximately(m_StartTime, 0))
            Start(parameters);
    }

    public void StateUpdate(float time, ActParams parameters)
    {
        if (!m_Started && m_StartTime > 0 && time > m_StartTime)
            Start(parameters);
        if (!HasEndEvent() || !m_Started || m_Ended)
            return;
        bool isTimed = GetEndEventType() == EndEventType.PositiveEndTime || !HasNegativeEndTime();
        if ((isTimed && time > m_EndTime) || !OnUpdate(time - m_StartTime))
            End();
    }

    public void StateExit(ActParams parameters, bool interrupted)
    {
        if (!m_Started && (m_StartTime > 0 || interrupted))
            OnCancelled();
        else if (!m_Started)
            Start(parameters);

        if (HasEndEvent() && m_Started && !m_Ended)
        {
            if (GetEndTime() > 0 || interrupted)
                OnInterrupted();
            else
                End();
        }

        OnStateExit();
    }

    public override string ToString() => GetType().Name;

    protected virtual bool ForceMaster() => false;

    protected virtual bool ForceSlave() => false;

    protected virtual bool OnInitialize(ActParams parameters) => true;

    /// <returns>False to count as ended without having started.</returns>
    protected virtual bool TryStart(ActParams parameters) => true;

    protected virtual void OnStart()
    {
    }

    /// <summary>The node stopped before the start time.</summary>
    protected virtual void OnCancelled()
    {
    }

    /// <returns>False to end.</returns>
    protected virtual bool OnUpdate(float timeSinceStart) => true;

    protected virtual void OnEnd()
    {
    }

    protected virtual void OnInterrupted()
    {
    }

    /// <summary>Always the last call.</summary>
    protected virtual void OnStateExit()
    {
    }

    private void Start(ActParams parameters)
    {
        m_Started = true;
        if (TryStart(parameters))
            OnStart();
        else
            m_Ended = true;
    }

    private void End()
    {
        m_Ended = true;
        OnEnd();
    }
}
