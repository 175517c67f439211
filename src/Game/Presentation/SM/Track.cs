namespace Ironvale.Game.SM;

/// <summary>An event or time span within an animator state; runs once each time the state is entered.</summary>
public abstract partial class Track
{
    protected const float INSTANT = 0.00001f;

    public int m_TimingID = -1;

    [RunTime]
    public Transform? m_Root;

    private Animator? m_Animator;
    private Timing? m_Timing;
    private float m_Timer;
    private int m_NameHash;
    private float m_StateSpeed = 1;
    private int m_Count = 1;
    private bool m_Started;
    private bool m_Ended;
    private bool m_Valid;

    /// <summary>Whether updates have no effect until the state is entered again.</summary>
    public bool IsDone => m_Timing == null || !m_Valid || (m_Started ? m_Ended || !HasEndEvent() : m_Timing.m_StartTime <= 0);

    public int GetStateHash() => m_NameHash;

    public Animator GetAnimator() => m_Animator!;

    public Timing? GetTiming() => m_Timing;

    public int GetTimingID() => m_TimingID;

    /// <summary>How many tracks of this kind the state has.</summary>
    public int GetCount() => m_Count;

    /// <summary>0 if it has no end; -1 if it ends with the state.</summary>
    public float GetDuration()
    {
        if (m_Timing == null || !HasEndEvent())
            return 0;

        return m_Timing.m_EndTime < INSTANT ? -1 : m_Timing.m_EndTime - m_Timing.m_StartTime;
    }

    public Track ShallowClone() => (Track)MemberwiseClone();

    public void Init(Timing? timing, Animator animator, StateInfo stateInfo, int count)
    {
        m_Animator = animator;
        m_Timing = timing;
        m_StateSpeed = stateInfo.Speed;
        m_Root ??= animator.Transform;
        m_NameHash = stateInfo.Hash;
        m_Count = count;
        OnInit();
        m_Valid = IsValid();
    }

    public void StateEnter()
    {
        if (m_Timing == null || !m_Valid)
            return;

        m_Started = m_Ended = false;
        m_Timer = 0;
        if (Math.Abs(m_Timing.m_StartTime) < INSTANT)
            Start();
    }

    /// <param name="speed">The animator's speed.</param>
    public void StateUpdate(float speed)
    {
        if (m_Timing == null || !m_Valid)
            return;

        m_Timer += m_StateSpeed * speed * Time.Step;
        if (!m_Started && m_Timing.m_StartTime > 0 && m_Timer > m_Timing.m_StartTime)
            Start();
        if (!m_Started || m_Ended || !HasEndEvent())
            return;

        if (m_Timing.m_EndTime > 0 && m_Timer > m_Timing.m_EndTime)
            End();
        else
            OnUpdate(m_Timer - m_Timing.m_StartTime);
    }

    public void StateExit()
    {
        if (m_Timing == null || !m_Valid)
            return;

        if (!m_Started)
        {
            if (m_Timing.m_StartTime > 0)
                OnCancelled();
            else
                Start();
        }

        if (m_Started && !m_Ended && HasEndEvent())
        {
            if (m_Timing.m_EndTime > 0)
                OnInterrupted();
            else
                End();
        }

        OnStateExit();
    }

    /// <summary>Whether it can run on this animator; checked once.</summary>
    protected virtual bool IsValid() => true;

    protected virtual bool HasEndEvent() => true;

    protected virtual void OnInit()
    {
    }

    protected virtual void OnStart()
    {
    }

    /// <summary>The state was left before the start.</summary>
    protected virtual void OnCancelled()
    {
    }

    protected virtual void OnUpdate(float timeSinceStart)
    {
    }

    protected virtual void OnEnd()
    {
    }

    /// <summary>The state was left between start and end.</summary>
    protected virtual void OnInterrupted()
    {
    }

    /// <summary>Always the last call.</summary>
    protected virtual void OnStateExit()
    {
    }

    private void Start()
    {
        m_Started = true;
        OnStart();
    }

    private void End()
    {
        m_Ended = true;
        OnEnd();
    }
}
