namespace Ironvale.Game;

/// <summary>
/// Shows and hides a panel with one tree of handlers per direction. All opening and closing goes through <see cref="StartZoop"/>; the
/// last request wins.
/// </summary>
public sealed class UIZoopAnimation : Behaviour
{
    private Action? m_OnComplete;
    private bool m_ActiveAfterZoop;
    private bool m_Zooping;
    private int m_Requests;

    [Authored] public Group? AlphaTarget { get; private set; }
    [Authored] public Transform? ScaleTarget { get; private set; }
    [Authored] public Image? FlashTarget { get; private set; }

    /// <summary>Instantiated on first use; its handlers act on the targets above.</summary>
    [Authored] public UIBaseAnimationHandler? InAnimationHandlerPrefab { get; private set; }

    [Authored] public UIBaseAnimationHandler? OutAnimationHandlerPrefab { get; private set; }

    /// <summary>An alternative to the template: a handler inside the panel.</summary>
    [Authored] public UIBaseAnimationHandler? InAnimationHandler { get; private set; }

    [Authored] public UIBaseAnimationHandler? OutAnimationHandler { get; private set; }

    private UIBaseAnimationHandler? Running => m_ActiveAfterZoop ? InAnimationHandler : OutAnimationHandler;

    /// <summary>
    /// Shows or hides an object. The callback runs when the animation ends, before a hidden object is deactivated; a request that
    /// interrupts another has its own callback run immediately.
    /// </summary>
    public static void StartZoop(SceneObject target, bool active, Action? onComplete = null)
    {
        UIZoopAnimation zoop = target.Get<UIZoopAnimation>() ?? target.Add<UIZoopAnimation>();
        zoop.m_OnComplete = onComplete;
        zoop.ZoopEvent(active);
    }

    public static void StopZooping(SceneObject target) => target.Get<UIZoopAnimation>()?.EndZoop(true);

    /// <summary>True if the object or one of its ancestors is being shown or hidden.</summary>
    public static bool CheckForZoop(SceneObject target)
    {
        for (Transform? place = target.Transform; place != null; place = place.Parent)
        {
            if (place.Get<UIZoopAnimation>() is { IsRunning: true, m_Zooping: true })
                return true;
        }

        return false;
    }

    public bool IsZooping() => m_Zooping;

    public void ToggleZoopEvent() => ZoopEvent(!Object.Active);

    public void ZoopEvent(bool active)
    {
        if (m_Zooping && !m_ActiveAfterZoop && !active)
            return;
        int request = ++m_Requests;
        EndZoop(true);
        if (request != m_Requests)
            return;
        UIBloopAnimation.StopBlooping(Object);
        Initialize();
        Object.Active = true;
        m_ActiveAfterZoop = active;
        if (Running.Exists())
            Running.PlayAnimation();
        else if (active)
            ShowPlainly();
        m_Zooping = true;
        FinishWhenComplete();
    }

    /// <summary>A callback may start another zoop, which then takes precedence.</summary>
    public void EndZoop(bool interrupted)
    {
        if (!m_Zooping)
            return;
        m_Zooping = false;
        int request = m_Requests;
        if (interrupted && Running.Exists())
            Running.KillAnimation();
        Action? onComplete = m_OnComplete;
        m_OnComplete = null;
        onComplete?.Invoke();
        if (request == m_Requests && !m_ActiveAfterZoop)
            Object.Active = false;
    }

    public bool IsZoopComplete() => !Running.Exists() || !Running.IsTreePlaying();

    protected override void EachFrame() => FinishWhenComplete();

    protected override void WhenDisabled()
    {
        if (!Host.Quitting)
            EndZoop(true);
    }

    private void FinishWhenComplete()
    {
        if (m_Zooping && IsZoopComplete())
            EndZoop(false);
    }

    /// <summary>Undoes what the last hiding animation left behind.</summary>
    public void ShowPlainly()
    {
        AlphaTarget?.Alpha = 1;
        ScaleTarget?.LocalScale = Vector3.One;
    }

    private void Initialize()
    {
        InAnimationHandler ??= Make(InAnimationHandlerPrefab);
        OutAnimationHandler ??= Make(OutAnimationHandlerPrefab);
    }

    private UIBaseAnimationHandler? Make(UIBaseAnimationHandler? template)
    {
        if (template == null)
            return null;
        UIBaseAnimationHandler handler = World.Copy(template, Transform);
        foreach (UIBaseAnimationHandler part in handler.Object.GetAll<UIBaseAnimationHandler>())
            Bind(part);
        return handler;
    }

    private void Bind(UIBaseAnimationHandler handler)
    {
        switch (handler)
        {
            case UIAlphaAnimationHandler { Target: null } alpha:
                alpha.SetTarget(AlphaTarget ??= Get<Group>() ?? Object.Add<Group>());
                break;
            case UIScaleAnimationHandler { Target: null } scale:
                scale.SetTarget(ScaleTarget ??= Transform);
                break;
            case UIFlashAnimationHandler { Target: null } flash:
                flash.SetTarget(FlashTarget ??= Get<Image>());
                break;
        }
    }
}
