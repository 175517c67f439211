namespace Ironvale.Game;

/// <summary>A sequence of tutorial steps. Finishing it grants its key, and a chunk whose key is owned never plays again.</summary>
public abstract class TutorialChunkBase : DataAsset
{
    private static readonly Dictionary<Priority, int> s_PriorityValues = new()
    {
        [Priority.OnRails] = 100,
        [Priority.OffRails] = 10,
        [Priority.None] = -1000,
    };

    [Authored] private TutorialKey m_Key;

    /// <summary>Index of the step that can't be repeated, such as a purchase; any other value grants the key at the end.</summary>
    [Authored] private int m_GiveKeyAfterStep = -1;
    [Authored] private TutorialKey m_RequiredKey;
    [Authored] private Priority m_Priority = Priority.OnRails;

    /// <summary>If these hold at its start, the chunk only grants its key: the game was closed between the deed and the key.</summary>
    [Authored] private TutorialConditions? m_SkipWhen;
    [Authored] private TutorialStep?[] m_Steps = [];

    private readonly List<TutorialStep> m_Instances = [];
    private int m_StepIndex;
    private bool m_Started;

    public enum Priority
    {
        None,
        OnRails,
        OffRails,
    }

    public TutorialKey Key => m_Key;

    public TutorialKey RequiredKey => m_RequiredKey;

    public int GiveKeyAfterStep => m_GiveKeyAfterStep;

    /// <summary>The steps as authored.</summary>
    public IReadOnlyList<TutorialStep?> Steps => m_Steps;

    /// <summary>The copies of the steps that this copy plays.</summary>
    public IReadOnlyList<TutorialStep> Instances => m_Instances;

    public int StepIndex => m_StepIndex;

    private IEnumerable<TutorialGift> Gifts => DBManager.Tables.TutorialGifts.ByTutorialKey((int)m_Key).Where(static gift => gift.Enabled != 0);

    /// <summary>Whether it may be picked at login.</summary>
    public abstract bool IsValidOnInitialize();

    /// <summary>Whether it may be picked after login.</summary>
    public abstract bool IsValid();

    public abstract bool CanStartSteps();

    /// <summary>Returns true if it has requested another game mode.</summary>
    public virtual bool SetGameStateInternal(bool force) => false;

    public bool ForceGameState() => SetGameStateInternal(force: true);

    public bool SetGameState() => SetGameStateInternal(force: false);

    /// <summary>Lessons with an on-rails key may have become tips.</summary>
    public bool IsOnRails => m_Priority == Priority.OnRails;

    public int GetPriority() => s_PriorityValues.GetValueOrDefault(m_Priority, int.MinValue);

    public bool IsStarted() => m_Started;

    public bool IsDone() => m_StepIndex >= m_Instances.Count;

    public bool InProgress() => m_Started && !IsDone();

    public TutorialStep? GetCurrentStep() => InProgress() ? m_Instances[m_StepIndex] : null;

    /// <summary>Returns a copy that is ready to play.</summary>
    public TutorialChunkBase CreateInstance()
    {
        TutorialChunkBase copy = World.Copy(this);
        copy.Initialize();
        return copy;
    }

    /// <summary>Copies the steps; call it on a copy of the chunk only.</summary>
    public void Initialize()
    {
        foreach ((int index, TutorialStep? step) in m_Steps.Index())
        {
            if (step == null)
            {
                Log.Error($"{Name} TutorialChunk.Initialize() Step {index} is null");
                continue;
            }

            TutorialStep copy = World.Copy(step);
            copy.Name = $"{Name}[{index}]";
            copy.SetTutorialKey(m_Key, this);
            m_Instances.Add(copy);
        }
    }

    /// <summary>Plays one frame, in which at most one step finishes.</summary>
    public void Update()
    {
        if (IsDone() || (!m_Started && !TryStart()))
            return;
        TutorialStep step = m_Instances[m_StepIndex];
        step.Update();
        if (step.IsDone() && !IsDone())
            FinishStep();
    }

    /// <summary>Ends the chunk without granting its key.</summary>
    public void Skip()
    {
        GetCurrentStep()?.SetDone();
        m_Started = true;
        m_StepIndex = m_Steps.Length;
    }

    /// <summary>
    /// Gifts are given only once. If the game was closed during the lesson, and the player has spent them since, nobody could pay for its steps.
    /// </summary>
    protected bool HasSpentGifts() => m_SkipWhen?.Evaluate() != true && Gifts.Any(static gift =>
        CurrencyManager.Instance.GetDisplayModifiersWithTypeAndKey(gift.CurrencyType, $"{gift.TutorialChunkKey}").Count > 0
        && !CurrencyManager.Instance.CanAffordCost(gift.CurrencyType, gift.CurrencyAmount));

    protected bool ValidateKeys() => !TutorialManager.Owns(m_Key) && (m_RequiredKey == TutorialKey.None || TutorialManager.Owns(m_RequiredKey));

    private bool TryStart()
    {
        if (!CanStartSteps())
            return false;

        // The gifts pay for the deed, so those who did it without the lesson get them too.
        foreach (TutorialGift gift in Gifts)
            TutorialGiftManager.Instance.TryClaimGift(gift.ID, m_Key, OnGiftClaimed);
        if (m_SkipWhen?.Evaluate() == true)
        {
            Log.Info($"[Tutorial] Skip chunk {m_Key}");
            GiveKey();
            Skip();
            return false;
        }

        Log.Info($"[Tutorial] Start chunk {m_Key}");
        return m_Started = true;
    }

    private static void OnGiftClaimed(string giftID) => Log.Info($"[TutorialChunk] Finished claiming gift: {giftID}");

    private void FinishStep()
    {
        if (m_GiveKeyAfterStep == m_StepIndex)
        {
            Log.Info($"[Tutorial] Give key early {m_Key}");
            GiveKey();
        }

        m_StepIndex++;
        BraskAnalyticsManager.Instance?.TutorialStepsAnalytics(m_StepIndex, m_Key);
        Log.Info(IsDone() ? $"[Tutorial] End chunk {m_Key}" : $"[Tutorial] Step {m_StepIndex}");
        if (IsDone())
            GiveKey();

        // A press in the frame between two steps could open any screen.
        GetCurrentStep()?.LockInput();
    }

    /// <summary>As on the server, the key also reveals the chunk's gifts.</summary>
    private void GiveKey()
    {
        PlayerWallet.Get()?.AddTutorialKey((int)m_Key);
        TutorialGiftManager.Instance.Reveal(m_Key);
    }
}
