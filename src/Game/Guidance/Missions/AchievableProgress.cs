namespace Ironvale.Game;

/// <summary>How far the player has come with one mission, achievement or tip.</summary>
public abstract class AchievableProgress<TData>
    where TData : AchievableData
{
    public string AchievableID { get; private set; } = "";

    public int ProgressMax { get; private set; } = 1;

    public int Progress { get; private set; }

    public AchievableState AchievableCurrentState { get; private set; }

    public bool IsComplete => AchievableCurrentState == AchievableState.Complete;

    public bool IsClaimed => AchievableCurrentState == AchievableState.Claimed;

    public abstract TData GetData();

    public virtual void Init(TData data)
    {
        AchievableID = data.ID;
        AchievableCurrentState = AchievableState.Available;
        ProgressMax = TaskRules.GetTarget(data);
    }

    /// <summary>The server's count may exceed the target.</summary>
    public void Init(TData data, AchievableUpdate update)
    {
        Init(data);
        Progress = Math.Max(update.cur_count, Math.Max(update.str1_count, update.str2_count));
        Evaluate();
        if (update.rewarded == 1)
            Claim();
    }

    /// <summary>Progress never goes down, and never passes the target.</summary>
    public void SetProgress(int value) => Progress = Math.Max(Progress, Math.Min(value, ProgressMax));

    public void UpdateProgress(int delta) => SetProgress(Progress + delta);

    public void ResetProgress()
    {
        if (AchievableCurrentState == AchievableState.Available)
            Progress = 0;
    }

    public void Evaluate()
    {
        if (Progress >= ProgressMax)
            AchievableCurrentState = AchievableState.Complete;
    }

    public void Claim() => AchievableCurrentState = AchievableState.Claimed;

    public float GetProgressAsPercent() => (float)Progress / ProgressMax;

    /// <summary>The server doesn't report what the player has seen, so nothing counts as new.</summary>
    public bool IsNew() => false;

    /// <summary>Leads the player to where the task is done.</summary>
    public void GoToFeature() => GoToManager.Instance.GoTo(GetData().GoToID, AchievableID);
}
