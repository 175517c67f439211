namespace Ironvale.Game;

/// <summary>Base class for behaviours that load nothing themselves but must not start until everything has loaded.</summary>
public abstract class LoadingClientBehaviour : Behaviour
{
    private float m_TimeSliceTimer = -1;
    private bool m_OneFrame;

    public bool IsDoneLoading { get; private set; }

    /// <summary>Seconds between two time-sliced updates.</summary>
    protected virtual float GetTimeSliceDuration() => 1;

    /// <summary>Never called in the object's first frame.</summary>
    protected virtual void PostLoadStart()
    {
    }

    protected virtual void PreLoadUpdate()
    {
    }

    protected virtual void TimeSlicedPostLoadUpdate()
    {
    }

    protected virtual void PostLoadUpdate()
    {
    }

    protected override void EachFrame()
    {
        if (!m_OneFrame)
        {
            m_OneFrame = true;
            PreLoadUpdate();
        }
        else if (IsDoneLoading)
        {
            UpdateAfterLoad();
        }
        else if (LoadingManager.Get().IsPostLoad)
        {
            IsDoneLoading = true;
            PostLoadStart();
        }
        else
        {
            PreLoadUpdate();
        }
    }

    private void UpdateAfterLoad()
    {
        m_TimeSliceTimer -= Time.Step;
        if (m_TimeSliceTimer < 0)
        {
            m_TimeSliceTimer = GetTimeSliceDuration();
            TimeSlicedPostLoadUpdate();
        }

        PostLoadUpdate();
    }
}
