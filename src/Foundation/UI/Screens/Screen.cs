namespace Ironvale.Game.UI;

/// <summary>Base class for all pages, popups and panels. A screen opened during loading opens once loading has finished.</summary>
public abstract class Screen : LoadingClientBehaviour
{
    private Action? m_OnClosed;
    private bool m_Open;
    private bool m_Init;
    private bool m_Closing;

    /// <summary>Fixed by the template.</summary>
    [Authored]
    public ScreenType Type { get; private set; }

    [Authored]
    public ScreenDepth Depth { get; private set; }

    [Authored]
    public bool StartOpen { get; private set; }

    /// <summary>
    /// True for a popup above the stack that asks the player, such as an offer to pay with Diamonds. Toasts and resource bars lie there too,
    /// but the back key doesn't close them.
    /// </summary>
    public bool IsQuestion => Depth is ScreenDepth.SubTop or ScreenDepth.Top && Object.GetBelow<BackKeyBinding>() != null;

    protected RectTransform Rect => (RectTransform)Transform;

    /// <summary>Return false to keep the back key from closing it.</summary>
    public virtual bool CanClose() => true;

    public bool IsOpen() => m_Open;

    /// <summary>True during its closing animation.</summary>
    public bool IsClosing() => m_Closing;

    /// <summary>True if it will open as soon as it has loaded.</summary>
    public bool IsWaitingToOpen() => m_Open && !m_Init;

    public Canvas GetCanvas() => Get<Canvas>()!;

    /// <summary>If it is still closing, that finishes first, so that its cleanup runs before the new opening.</summary>
    public void Open(bool skipAnimation = false, Action? onClosed = null)
    {
        FinishClose();
        if (!m_Init)
            MarkToOpen(onClosed);
        else if (!m_Open)
            OpenInternal(skipAnimation, onClosed);
    }

    public virtual void Open(IScreenData? data, bool skipAnimation, Action? onClosed) => Open(skipAnimation, onClosed);

    /// <summary>Opens without checking whether it is already open.</summary>
    public void OpenInternal(bool skipAnimation, Action? onClosed)
    {
        m_Open = true;
        m_OnClosed = onClosed;
        Object.Active = true;
        GetCanvas().SuspendInput();
        OnOpen();
        // A screen with nothing to show closes again immediately.
        if (!m_Open)
            return;
        if (Depth == ScreenDepth.Stack)
            ScreenManager.Get().PushStack(this);
        ScreenManager.ScreenOpened(this);
        if (!skipAnimation)
        {
            UIZoopAnimation.StartZoop(Object, true, OnOpenDone);
            return;
        }

        // A closing animation that is still running would hide the screen again.
        UIZoopAnimation.StopZooping(Object);
        Object.Active = true;
        Get<UIZoopAnimation>()?.ShowPlainly();
        OnOpenDone();
    }

    public void Close(bool skipAnimation = false)
    {
        if (!m_Open)
            return;
        m_Open = false;
        if (!m_Init)
        {
            InvokeOnClosed();
            return;
        }

        if (BraskDebugOptions.LogScreenEvents.IsSet())
            Log.Info($"[{GetType().FullName}] base.Close - we are closing the menu and are both initialized and currently open.");
        GetCanvas().SuspendInput();
        OnClose();
        if (Depth == ScreenDepth.Stack)
            ScreenManager.Get().RemoveFromStack(this);
        ScreenManager.ScreenClosed(this);
        m_Closing = true;
        if (skipAnimation)
        {
            Object.Active = false;
            FinishClose();
        }
        else
        {
            UIZoopAnimation.StartZoop(Object, false, FinishClose);
        }
    }

    /// <summary>Closes without animation, or cuts a running closing animation short, so that its cleanup has run on return.</summary>
    public void CloseNow()
    {
        Close(skipAnimation: true);
        if (m_Closing)
            UIZoopAnimation.StopZooping(Object);
    }

    /// <summary>Hides an open screen while a crate is opened or the store above it loads, or brings it back.</summary>
    public void Hide(bool hidden)
    {
        if (GetCanvas().Enabled != hidden)
            return;
        GetCanvas().Enabled = !hidden;
        if (hidden)
            return;
        GetCanvas().SuspendInput();
        OnReturn();
    }

    /// <summary>Changes a panel's layer. Stacked screens are ordered by the stack.</summary>
    public void SetDepth(ScreenDepth depth)
    {
        if (Depth == ScreenDepth.Stack)
            Log.Error($"{GetType().FullName}.SetDepth() Changing the depth of a stack screen is NOT allowed");
        else if (depth == ScreenDepth.Stack)
            Log.Error($"{GetType().FullName}.SetDepth() Adding a menu to the stack is NOT allowed, it must participate by default");
        else
            ApplyDepth(depth);
    }

    /// <summary>For template buttons, like the two methods below.</summary>
    public void PopScreenStack() => ScreenManager.Get().PopStack();

    public void ClearScreenStack() => ScreenManager.Get().ClearStack();

    public void ChangeGameState(GameMode mode) => Modes.Request(mode);

    protected void InvokeOnClosed() => TakeOnClosed()?.Invoke();

    protected virtual void OnAwake()
    {
    }

    protected virtual void OnPostLoadStart()
    {
    }

    protected virtual void OnOpen()
    {
    }

    protected virtual void OnOpenDone()
    {
    }

    /// <summary>The screen was hidden by a crate, which may have brought new cards.</summary>
    protected virtual void OnReturn()
    {
    }

    protected virtual void OnClose()
    {
    }

    protected virtual void OnCloseDone()
    {
    }

    protected override void WhenCreated()
    {
        m_Open = StartOpen;
        ApplyDepth(Depth);
        ScreenManager.Get().Register(this);
        OnAwake();

        // The template's empty texts and white images must not be shown.
        GetCanvas().Enabled = false;
    }

    protected override void PostLoadStart()
    {
        GetCanvas().Enabled = true;
        OnPostLoadStart();
        m_Init = true;
        ScreenManager.Get().FindCamera(this);
        if (m_Open)
            OpenInternal(skipAnimation: true, m_OnClosed);
        else
            Object.Active = false;
    }

    protected override void WhenDestroyed()
    {
        if (!Host.Quitting && ScreenManager.Exists())
            ScreenManager.Get().UnRegister(this);
    }

    /// <summary>As with an open screen, the first callback wins.</summary>
    private void MarkToOpen(Action? onClosed)
    {
        GetCanvas().SuspendInput();
        if (Depth == ScreenDepth.Stack || IsQuestion)
            ScreenManager.Get().SuspendInput();
        m_Open = true;
        m_OnClosed ??= onClosed;
    }

    private void ApplyDepth(ScreenDepth depth)
    {
        if (!ScreenDepths.TryGetOrder(depth, out int order))
        {
            Log.Error($"{GetType().FullName}.SetDepth() {depth} not setup in m_UpdateRenderDepths dictionary");
            return;
        }

        GetCanvas().SortingOrder = order;
        Depth = depth;
    }

    /// <summary>Both OnCloseDone and the callback may reopen the screen with a new callback.</summary>
    private void FinishClose()
    {
        if (!m_Closing)
            return;
        m_Closing = false;
        Action? onClosed = TakeOnClosed();
        OnCloseDone();
        onClosed?.Invoke();
    }

    private Action? TakeOnClosed()
    {
        Action? onClosed = m_OnClosed;
        m_OnClosed = null;
        return onClosed;
    }
}
