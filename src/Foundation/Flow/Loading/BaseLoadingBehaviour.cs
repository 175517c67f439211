using System.Collections;

namespace Ironvale.Game;

/// <summary>Base class for behaviours that must finish loading before the loading screen is hidden.</summary>
public abstract class BaseLoadingBehaviour : Behaviour
{
    private float m_Timer = -1;
    private bool m_LoadStarted;

    public bool IsLoadingFinished { get; private set; }

    public bool IsPostLoad { get; private set; }

    /// <summary>Loads again; after the manager is reset, the next start waits for this behaviour again.</summary>
    public void Restart()
    {
        IsLoadingFinished = false;
        IsPostLoad = false;
        StartLoading();
    }

    /// <summary>Seconds between two time-sliced updates.</summary>
    protected virtual float GetTimeSliceTimer() => 1;

    /// <summary>The loading work. The mode change waits for it to finish.</summary>
    protected virtual IEnumerator LoadingUpdate()
    {
        yield return null;
    }

    /// <summary>Called when this object has loaded; others may still be loading.</summary>
    protected virtual void AllLoadingPassesFinished()
    {
    }

    /// <summary>Called when everything has loaded.</summary>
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

    /// <summary>A destroyed object must not block loading.</summary>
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
