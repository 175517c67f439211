using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One action of a tutorial chunk. It waits for its conditions and its delay, starts, and is updated until it is done.</summary>
public abstract class TutorialStep : DataAsset
{
    /// <summary>A note for designers.</summary>
    public string m_DescriptionForDesign = "";

    /// <summary>Seconds between the conditions holding and the start.</summary>
    public float m_StartDelay;

    /// <summary>Blocks the UI while the step waits to start.</summary>
    public bool m_LockInputBeforeStepStarts = true;

    /// <summary>Blocks the world along with the UI.</summary>
    public bool m_LockAllInput;
    public bool m_ForceCamera;
    public float m_CamPanSpeed = 3;
    public bool m_ForceCameraInstant;
    public Vector3 m_CameraTarget;
    public TutorialConditions m_Conditions = new();

    /// <summary>If these hold before it starts, the step is left out: what it asks for was done in an earlier session.</summary>
    public TutorialConditions? m_SkipWhen;
    public TutorialCommands m_StartCommands = new();
    public TutorialCommands m_EndCommands = new();
    public Color m_TutorialBGColor = new(0, 0, 0, 0.68f);
    public Sprite? m_TutorialFullBGSprite;

    private bool m_Started;
    private bool m_Done;
    private bool m_HoldsLock;

    public TutorialKey Key { get; set; }

    protected TutorialChunkBase? Chunk { get; private set; }

    protected bool IsRunning => m_Started && !m_Done;

    /// <summary>Binds the copy of a step to the copy of its chunk.</summary>
    public virtual void SetTutorialKey(TutorialKey key, TutorialChunkBase chunk)
    {
        Key = key;
        Chunk = chunk;
    }

    public bool IsDone() => m_Done;

    public bool IsStarted() => m_Started;

    public void SetStarted() => m_Started = true;

    /// <summary>Lets a finished step run again.</summary>
    public void ResetConvoState() => m_Done = false;

    public void Update()
    {
        if (!m_Started && m_SkipWhen?.Evaluate() == true)
            SetDone();
        if (m_Done)
            return;
        if (!m_Started && !CanStart())
        {
            LockInput();
        }
        else if (m_StartDelay > 0)
        {
            LockInput();
            m_StartDelay -= Time.Step;
        }
        else
        {
            if (!m_Started)
                Start();
            if (!m_Done)
                OnUpdate();
        }
    }

    /// <summary>A step that has not started runs neither its end nor its end commands.</summary>
    public void SetDone()
    {
        if (m_Done)
            return;
        m_Done = true;
        if (m_Started)
        {
            OnEnd();
            m_EndCommands.Execute();
        }
        else if (m_HoldsLock)
        {
            UnlockInput();
        }
    }

    /// <summary>Blocks input until the step starts, if the step asks for that.</summary>
    public void LockInput()
    {
        if (m_Done || !m_LockInputBeforeStepStarts || TutorialManager.MayOnlyPoint())
            return;
        m_HoldsLock = true;
        TutorialInputBlocker.Get()?.BlockAll();
        if (m_LockAllInput)
            InterceptInputBehaviour.SetIgnoreAll(true);
    }

    protected virtual bool CanStart() => m_Conditions.Evaluate();

    protected virtual void OnStart()
    {
        if (!m_ForceCamera)
            return;
        if (m_ForceCameraInstant)
        {
            TopDownCameraManager.SnapCamera(m_CameraTarget, isLocalSpace: false);
            return;
        }

        TopDownCameraManager.EnableScriptedAnimation();
        TopDownCameraManager.Pan(m_CameraTarget, m_CamPanSpeed);
    }

    /// <summary>Called every frame while the step runs, including the frame of its start.</summary>
    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnEnd()
    {
    }

    /// <summary>Returns the override if the player plays its faction.</summary>
    protected static T ForPlayedFaction<T>(T value, Faction overrideFaction, T overrideValue) =>
        overrideFaction != Faction.None && overrideFaction == PlayerWallet.Get()!.GetPlayerFaction() ? overrideValue : value;

    /// <summary>Keeps clicks from the world, except in a running fight.</summary>
    protected static void HoldWorldInput() => InterceptInputBehaviour.Tutorial(!TutorialManager.MayOnlyPoint());

    /// <summary>Closes the input blocker, the background and the tip.</summary>
    protected static void CloseOverlay()
    {
        TutorialInputBlocker.Get()?.Close();
        TutorialBG.Get()?.Close();
        TutorialTips.Get()?.CloseToolTip();
    }

    private void Start()
    {
        if (m_LockInputBeforeStepStarts)
            UnlockInput();
        m_Started = true;
        OnStart();
        m_StartCommands.Execute();
    }

    private void UnlockInput()
    {
        m_HoldsLock = false;
        TutorialInputBlocker.Get()?.Close();
        if (m_LockAllInput)
            InterceptInputBehaviour.SetIgnoreAll(false);
    }
}
