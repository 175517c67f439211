using System.Collections;

namespace Ironvale.Game;

/// <summary>Base of what must finish loading before the loading screen may go.</summary>
public abstract class BaseLoadingBehaviour : Behaviour
{
    private float m_Timer = -1;
    private bool m_LoadStarted;

    public bool IsLoadingFinished { get; private set; }

    public bool IsPostLoad { get; private set; }

    /// <summary>Loads once more; after a reset of the manager the next start waits for it again.</summary>
    public void Restart()
    {
        IsLoadingFinished = false;
        IsPostLoad = false;
        StartLoading();
    }

    /// <summary>Seconds between two time-sliced updates.</summary>
    protected virtual float GetTimeSliceTimer() => 1;

    /// <summary>The loading work. The mode change goes on only when it has ended.</summary>
    protected virtual IEnumerator LoadingUpdate()
    {
        yield return null;
    }

    /// <summary>This object has loaded; others may still be at it.</summary>
    protected virtual void AllLoadingPassesFinished()
    {
    }

    /// <summary>Everything has loaded.</summary>
    protected virtual void PostLoadStart()
    {
    }

    protected virtual void PostLoadUpdate()
    {
    }

    protected virtual void TimeSlicedPostLoadUpdate()
    {
    }

    protected override void EachFrame()
    {
        if (!m_LoadStarted)
        {
            m_LoadStarted = true;
            StartLoading();
        }

        if (!IsLoadingFinished)
            return;
        if (IsPostLoad)
        {
            UpdateAfterLoad();
        }
        else if (LoadingManager.Get().IsPostLoad)
        {
            IsPostLoad = true;
            PostLoadStart();
        }
    }

    /// <summary>Nobody must wait for an object that is gone.</summary>
    protected override void WhenDestroyed()
    {
        if (m_LoadStarted && !IsLoadingFinished)
            LoadingManager.Get().Unregister(this);
    }

    private void UpdateAfterLoad()
    {
        m_Timer -= Time.Step;
        if (m_Timer < 0)
        {
            m_Timer = GetTimeSliceTimer();
            TimeSlicedPostLoadUpdate();
        }

        PostLoadUpdate();
    }

    private void StartLoading()
    {
        LoadingManager.Get().Register(this);
        Run(Load());
    }

    private IEnumerator Load()
    {
        yield return Run(LoadingUpdate());
        IsLoadingFinished = true;
        LoadingManager.Get().Unregister(this);
        AllLoadingPassesFinished();
    }
}
