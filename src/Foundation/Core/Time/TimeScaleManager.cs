/*
 * Recomputes Time.Scale each frame: timed requests count down, the winning request is multiplied
 * by the base speed and the editor percentage, and the frame's real step is stored. The static
 * methods reach the instance through Get or TryGet and work on its list of requests; starting or
 * ending one also applies the new scale at once. During a pause ResetTimeScale leaves Time.Scale
 * alone, so the 0 written by ActualPause lasts until UnPause clears m_Paused.
 */
namespace Ironvale.Game.Core;

/// <summary>
/// The only writer of the game's time scale, which it derives from pause, base speed and up to ten slow-motion requests.
/// </summary>
public sealed class TimeScaleManager : Behaviour
{
    /// <summary>
    /// Lies just below the handles -1 to -10 that GetHandle gives out, so it never matches an
    /// event.
    /// </summary>
    public const int INVALID_HANDLE = -11;

    private const int MOST_EVENTS = 10;

    private static TimeScaleManager? s_Singleton;

    /// <summary>Newest first.</summary>
    private readonly List<TimeEvent> m_CurrentTimeEvents = [];
    private float m_RealDeltaTime;
    private float m_BaseTimeScale = 1;
    private bool m_Paused;
    private bool m_FirstFramePaused;
    private bool m_AffectAudio;
    /// <summary>
    /// In percent; 100 leaves the speed unchanged.
    /// </summary>
    private int m_EditorSlowMo = 100;

    /// <summary>
    /// Runs ahead of behaviours with a higher order, so that they see this frame's scale.
    /// </summary>
    public override int Order => -1000;

    public static TimeScaleManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static int InvalidHandle() => INVALID_HANDLE;

    public static void PressedPause() => Get()?.Pause();

    public static void PressedResume() => Get()?.UnPause();

    public void Pause()
    {
        m_Paused = true;
        ActualPause();
    }

    public void UnPause()
    {
        m_Paused = false;
        ResetTimeScale();
    }

    /// <summary>Stops time for the rest of this frame only.</summary>
    public void ActualPause()
    {
        m_FirstFramePaused = true;
        Time.Scale = 0;
    }

    /// <summary>Requests a time scale until the event is ended.</summary>
    public static int StartTimeEvent(float timeScale, bool affectsAudio) =>
        Start(handle => new TimeEvent { Handle = handle, Scale = timeScale, AffectsAudio = affectsAudio });

    /// <summary>Requests a time scale for a duration in seconds.</summary>
    public static int StartTimeEvent(float timeScale, float duration, bool scaleTimer, bool affectsAudio, bool fadeOut) =>
        Start(handle => new TimeEvent
        {
            Handle = handle,
            Scale = timeScale,
            Duration = duration,
            Remaining = duration,
            IsTimerScaled = scaleTimer,
            AffectsAudio = affectsAudio,
            FadesOut = fadeOut,
        });

    /// <summary>Replaces the event with this handle by one of unlimited duration.</summary>
    public static void UpdateTimeEvent(int handle, float newTimeScale, bool affectAudio)
    {
        if (!TryGet(nameof(UpdateTimeEvent), out TimeScaleManager manager))
            return;
        // Replacing in place keeps the event's rank in the list. The new scale is applied by the
        // next ResetTimeScale, at the latest in the next frame; an unknown handle changes nothing.
        int slot = manager.m_CurrentTimeEvents.FindIndex(e => e.Handle == handle);
        if (slot >= 0)
            manager.m_CurrentTimeEvents[slot] = new TimeEvent { Handle = handle, Scale = newTimeScale, AffectsAudio = affectAudio };
    }

    public static void EndTimeEvent(int handle)
    {
        if (TryGet(nameof(EndTimeEvent), out TimeScaleManager manager) && manager.m_CurrentTimeEvents.RemoveAll(e => e.Handle == handle) > 0)
            manager.ResetTimeScale();
    }

    public static void EndAllTimeEvents()
    {
        if (!TryGet(nameof(EndAllTimeEvents), out TimeScaleManager manager))
            return;
        manager.m_CurrentTimeEvents.Clear();
        manager.ResetTimeScale();
    }

    public static void SetBaseTimeScale(float timeScale)
    {
        if (timeScale < Util.LOW_PRECISION_EPSILON)
        {
            Log.Error($"TimeScaleManager.SetBaseTimeScale: Time scale {timeScale} is invalid. Base time scale cannot be <= 0.");
            return;
        }

        if (!TryGet(nameof(SetBaseTimeScale), out TimeScaleManager manager))
            return;
        manager.m_BaseTimeScale = timeScale;
        manager.ResetTimeScale();
    }

    public static float GetBaseTimeScale() => TryGet(nameof(GetBaseTimeScale), out TimeScaleManager manager) ? manager.m_BaseTimeScale : 1;

    public static float GetAudioTimeScale()
    {
        if (!TryGet(nameof(GetAudioTimeScale), out TimeScaleManager manager))
            return 1;
        // If the winning request spares the audio, its scale is left out: a request of 0.5 at base
        // speed 1 gives a Time.Scale of 0.5 but an audio scale of 1.
        return manager.m_AffectAudio ? Time.Scale : manager.m_BaseTimeScale * manager.m_EditorSlowMo / 100;
    }

    /// <summary>For animations that keep their speed during slow motion but stop in a pause.</summary>
    public static float GetRealDeltaTime() => Get()?.RealDeltaTime() ?? Time.Step;

    /// <summary>
    /// The frame in which the pause begins still gets its full step; the next EachFrame clears
    /// m_FirstFramePaused, and from then on the result is 0.
    /// </summary>
    public float RealDeltaTime() => m_Paused && !m_FirstFramePaused ? 0 : m_RealDeltaTime;

    public int GetEditorSlowMo() => m_EditorSlowMo;

    /// <summary>
    /// Climbs 2, 3, 4, 5, 10, 20 and so on to 100, then in hundreds. EachFrame applies the new
    /// value.
    /// </summary>
    public void EditorInc() => m_EditorSlowMo += m_EditorSlowMo switch { >= 100 => 100, >= 10 => 10, >= 5 => 5, >= 1 => 1, _ => 0 };

    /// <summary>
    /// The strict comparisons retrace the steps of EditorInc, so 100 goes to 90 and 10 to 5. It
    /// stops at 2, which keeps the time scale above 0.
    /// </summary>
    public void EditorDec() => m_EditorSlowMo -= m_EditorSlowMo switch { > 100 => 100, > 10 => 10, > 5 => 5, > 2 => 1, _ => 0 };

    /// <summary>
    /// An instance that still exists keeps its place; a new one takes over only if there is none.
    /// </summary>
    protected override void WhenCreated() => s_Singleton = Get() ?? this;

    protected override void EachFrame()
    {
        m_FirstFramePaused = false;
        // Expired requests must be gone before the scale is computed. This also recomputes fading
        // requests, whose scale changes as their time runs out.
        CountDown();
        ResetTimeScale();
        m_RealDeltaTime = Time.RealStep * m_BaseTimeScale;
    }

    private void CountDown()
    {
        // This is the step stored by the previous EachFrame, and it includes the base speed: at
        // base speed 2, a request of one second lasts half a real second.
        float real = m_Paused ? 0 : m_RealDeltaTime;
        foreach (TimeEvent running in m_CurrentTimeEvents)
            running.Remaining -= running.IsTimerScaled ? Time.Step : real;
        m_CurrentTimeEvents.RemoveAll(static e => e.Duration != null && e.Remaining <= 0);
    }

    private void ResetTimeScale()
    {
        // Cleared before the pause check, so that after this call the audio of a paused game
        // follows the base speed and not the 0 in Time.Scale.
        m_AffectAudio = false;
        if (m_Paused)
            return;
        float scale = 1;
        for (int i = 0; i < m_CurrentTimeEvents.Count; i++)
        {
            float wanted = m_CurrentTimeEvents[i].GetScale();
            // The newest request is taken even if it is above 1; an older one wins only with a
            // strictly lower scale. Scales of 2 and 0.5 give 0.5, and on a tie the newest decides
            // about the audio.
            if (i > 0 && wanted >= scale)
                continue;
            scale = wanted;
            m_AffectAudio = m_CurrentTimeEvents[i].AffectsAudio;
        }

        Time.Scale = scale * m_BaseTimeScale * (m_EditorSlowMo / 100f);
    }

    private static int Start(Func<int, TimeEvent> make)
    {
        if (!TryGet(nameof(StartTimeEvent), out TimeScaleManager manager))
            return INVALID_HANDLE;
        int handle = manager.GetHandle();
        // Ten events occupy all ten handles, so GetHandle has already returned INVALID_HANDLE
        // here, and the caller gets that while the request is dropped.
        if (manager.m_CurrentTimeEvents.Count == MOST_EVENTS)
        {
            Log.Error($"TimeScaleManager.StartTimeEvent() attempting to start new timeevent {handle} when max timeevents are active");
            return handle;
        }

        manager.m_CurrentTimeEvents.Insert(0, make(handle));
        manager.ResetTimeScale();
        return handle;
    }

    /// <summary>Returns the first unused handle from -1 to -10.</summary>
    private int GetHandle()
    {
        // Handles are reused: once the event with -1 has ended, the next request gets -1 again.
        for (int handle = -1; handle >= -MOST_EVENTS; handle--)
        {
            if (m_CurrentTimeEvents.TrueForAll(e => e.Handle != handle))
                return handle;
        }

        Log.Error("TimeScaleManager.GetHandle() there are no free handles");
        return INVALID_HANDLE;
    }

    private static bool TryGet(string caller, out TimeScaleManager manager)
    {
        manager = Get()!;
        if (manager == null)
            Log.Error($"TimeScaleManager.{caller}: TimeScaleManager is null.");
        return manager != null;
    }
}
