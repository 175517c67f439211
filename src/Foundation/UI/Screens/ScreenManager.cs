namespace Ironvale.Game.UI;

/// <summary>
/// Manages the screens of the current scenes: opens and closes them by type, and keeps the stack that the back key pops and a queue of
/// screens that wait until no menu is open.
/// </summary>
public sealed partial class ScreenManager : LoadingClientBehaviour
{
    private const int STACK_SORT_DEPTH = 10;

    private static ScreenManager? s_Singleton;

    private readonly Dictionary<ScreenType, Screen> m_Screens = [];
    private readonly List<Screen> m_Stack = [];
    private readonly Queue<(ScreenType Type, IScreenData? Data, Action<Screen?>? OnOpen)> m_ScreenQueue = [];
    private bool m_IsStackHidden;

    static ScreenManager() => Host.OnReset(static () =>
    {
        OnScreenOpened = null;
        OnScreenClosed = null;
    });

    public static event Action<Screen>? OnScreenOpened;

    public static event Action<Screen>? OnScreenClosed;

    /// <summary>Whether a crate is being opened in front of all screens. Set by the game, like <see cref="IsQueueHeld"/>.</summary>
    public static Func<bool> IsCrateOpening { get; set; } = static () => false;

    /// <summary>Whether the player is busy with something that a page from the queue would interrupt.</summary>
    public static Func<bool> IsQueueHeld { get; set; } = static () => false;

    /// <summary>Shows the HUD as the open screens need it. Set by the game, which has one.</summary>
    public static Action ArrangeSurroundings { get; set; } = static () => { };

    public bool IsQuestionOpen => m_Screens.Values.Any(static screen => screen.Exists() && screen.IsOpen() && screen.IsQuestion);

    /// <summary>A screen that has been opened but not loaded yet can't be seen or closed.</summary>
    public bool IsAnyScreenLoading => m_Screens.Values.Any(static screen => screen.Exists() && screen.IsWaitingToOpen());

    /// <summary>Whether a screen from the queue opens as soon as the last one has closed.</summary>
    public bool IsQueuedScreenDue => GetQueueCount() > 0 && !Util.IsAnyMenuOpen();

    /// <summary>The cleanup of a closing screen may select a building again, which a screen that opened meanwhile would have deselected.</summary>
    private bool IsAnyScreenClosing => m_Screens.Values.Any(static screen => screen.Exists() && screen.IsClosing());

    public static ScreenManager Get() => s_Singleton.Exists() ? s_Singleton : World.Create("ScreenManager").Add<ScreenManager>();

    public static bool Exists() => s_Singleton.Exists();

    public void Register(Screen screen)
    {
        if (screen.Type == ScreenType.None)
            return;
        if (m_Screens.TryGetValue(screen.Type, out Screen? known) && known.Exists())
        {
            Log.Error($"ScreenManager.Register() {screen.Type} has already been registered");
            return;
        }

        GiveCamera(screen);
        SetSafeZones((RectTransform)screen.Transform);
        m_Screens[screen.Type] = screen;
    }

    /// <summary>A rejected duplicate must not remove the first screen's entry.</summary>
    public void UnRegister(Screen screen)
    {
        m_Stack.Remove(screen);
        if (m_Screens.TryGetValue(screen.Type, out Screen? known) && known == screen)
            m_Screens.Remove(screen.Type);
    }

    public Screen? GetScreen(ScreenType type)
    {
        if (!m_Screens.TryGetValue(type, out Screen? screen))
            return null;
        if (screen.Exists())
            return screen;
        Log.Error($"ScreenManager.GetScreen() {type} is null");
        m_Screens.Remove(type);
        return null;
    }

    public T? GetScreen<T>(ScreenType type)
        where T : class =>
        GetScreen(type) as T;

    public bool ScreenExists(ScreenType type) => GetScreen(type) != null;

    public bool IsScreenOpen(ScreenType type) => GetScreen(type)?.IsOpen() == true;

    /// <summary>Returns the screen of a type, instantiating its template if necessary.</summary>
    public Screen? InstantiateScreen(ScreenType type)
    {
        if (GetScreen(type) is { } screen)
            return screen;
        return Resources.Load<Template>($"Screens/{type}") is { } template ? World.Copy(template).Get<Screen>() : null;
    }

    public Screen? OpenScreen(ScreenType type, Action? onScreenClosed = null)
    {
        Screen? screen = InstantiateScreen(type);
        screen?.Open(skipAnimation: false, onScreenClosed);
        return screen;
    }

    public T? OpenScreen<T>(ScreenType type, Action? onScreenClosed = null)
        where T : class =>
        OpenScreen(type, onScreenClosed) as T;

    public Screen? OpenScreen(ScreenType type, IScreenData? data, Action? onScreenClosed = null)
    {
        Screen? screen = InstantiateScreen(type);
        screen?.Open(data, skipAnimation: false, onScreenClosed);
        return screen;
    }

    public void CloseScreen(ScreenType type) => GetScreen(type)?.Close();

    /// <summary>For debugging; the top of the stack comes first.</summary>
    public string GetDebugStackString() => string.Join('\n', m_Stack.AsEnumerable().Reverse().Select(static screen => screen.Type));

    public void PushStack(Screen screen)
    {
        if (screen.Depth != ScreenDepth.Stack)
        {
            Log.Error($"[ScreenManager] PushStack() Tried pushing a Screen onto the stack with a non-stack depth: {screen.Name}");
            return;
        }

        m_Stack.Remove(screen);
        m_Stack.Add(screen);
        screen.GetCanvas().Enabled = !m_IsStackHidden;
        ArrangeStack();
    }

    public void RemoveFromStack(Screen screen)
    {
        if (screen.Depth != ScreenDepth.Stack)
        {
            Log.Error($"[ScreenManager] RemoveFromStack() A screen with a non-stack depth cannot be removed from the stack: {screen.Name}");
            return;
        }

        m_Stack.Remove(screen);
        ArrangeStack();
    }

    /// <summary>Until a page or question has loaded, what it will cover can be reached. A quick second click there would open another.</summary>
    public void SuspendInput()
    {
        foreach (Screen screen in m_Screens.Values.Where(static screen => screen.Exists() && screen.IsOpen()))
            screen.GetCanvas().SuspendInput();
    }

    public void PopStack()
    {
        if (m_Stack.Count > 0 && m_Stack[^1].CanClose())
            m_Stack[^1].Close();
    }

    public void ClearStack()
    {
        Screen[] screens = [.. m_Stack];
        m_Stack.Clear();
        foreach (Screen screen in screens)
            screen.Close();
    }

    /// <summary>Closes the stacked screens at once, topmost first, as the player would.</summary>
    public void UnwindStack() => CloseFromTop(m_Stack);

    /// <summary>Closes what lies above a stacked screen, in the same way.</summary>
    public void UnwindStackAbove(ScreenType type) => CloseFromTop(m_Stack.SkipWhile(screen => screen.Type != type).Skip(1));

    /// <summary>Hides the stacked screens, and the unit room below them, without closing them, and brings them back as they were.</summary>
    public void HidePages(bool hidden)
    {
        m_IsStackHidden = hidden;
        m_Stack.ForEach(screen => screen.Hide(hidden));
        GetScreen(ScreenType.UnitCollectionRoom)?.Hide(hidden);
    }

    /// <summary>A closing screen counts until its animation has ended.</summary>
    public IEnumerable<Screen> GetShownFromBottom() => m_Screens.Values
        .Where(static screen => screen.Exists() && (screen.IsOpen() || screen.IsClosing()))
        .OrderBy(static screen => screen.GetCanvas().SortingOrder).ThenBy(static screen => screen.IsOpen());

    public int GetStackCount() => m_Stack.Count;

    public Screen? GetTopScreen() => m_Stack.Count > 0 ? m_Stack[^1] : null;

    /// <summary>A newly instantiated screen only reaches the stack some frames later; nothing else may open in between.</summary>
    public bool IsStackInUse() => m_Stack.Count > 0
        || m_Screens.Values.Any(static screen => screen.Exists() && screen.Depth == ScreenDepth.Stack && screen.IsWaitingToOpen());

    /// <summary>Opens a screen when no other menu is open.</summary>
    public void EnqueueScreen(ScreenType type, IScreenData? data = null, Action<Screen?>? onOpen = null) =>
        m_ScreenQueue.Enqueue((type, data, onOpen));

    public static bool CanProcessQueue() => !IsQueueHeld() && !BraskDebugOptions.CheatHidePopups.IsSet();

    public int GetQueueCount() => CanProcessQueue() ? m_ScreenQueue.Count : 0;

    internal static void ScreenOpened(Screen screen) => OnScreenOpened?.Invoke(screen);

    internal static void ScreenClosed(Screen screen) => OnScreenClosed?.Invoke(screen);

    protected override void WhenCreated()
    {
        s_Singleton = this;
        Display.Changed += FitSafeZones;
    }

    protected override void PostLoadStart() => SwitchCamerasOn();

    protected override void WhenDestroyed()
    {
        Display.Changed -= FitSafeZones;
    }

    /// <summary>Last, so that no frame shows a new page in the surroundings of the old one.</summary>
    protected override void AfterFrame()
    {
        if (IsDoneLoading)
            ArrangeSurroundings();
    }

    protected override void PostLoadUpdate()
    {
        if (Keys.BackKey && !IsCrateOpening())
            HandleBackKey();
        AndroidBackButton.OfferToConversation();
        if (m_ScreenQueue.Count == 0 || !CanProcessQueue() || Modes.IsChanging || Util.IsAnyMenuOpen() || IsAnyScreenClosing)
            return;

        // A click that has begun would go through to what the page covers.
        if (Pointer.Held || Pointer.Up)
            return;
        (ScreenType type, IScreenData? data, Action<Screen?>? onOpen) = m_ScreenQueue.Dequeue();
        Screen? screen = OpenScreen(type, data);
        onOpen?.Invoke(screen);
    }

    /// <summary>Closes the topmost screen. A stacked screen with a close button waits until that button is reachable.</summary>
    private void HandleBackKey()
    {
        if (IsAnyScreenClosing || IsAnyScreenLoading)
        {
            // A second quick press is meant for the page below, and one right after a click for the page that it opens. Neither can be reached yet.
            Keys.PostponeBack();
        }
        else if (BackKeyBinding.FindOnTop() is { } button && !IsBelowPlainPanel(button))
        {
            // Lessons cover what must not be closed, so the key may press whatever a click could.
            if (Keys.ConsumeBack())
                button.Press();
        }
        else if (FindPlainPanel() != null && AndroidBackButton.IsBackButtonPressed())
        {
            PopStack();
        }
    }

    /// <summary>The topmost stacked screen if it can close but has no button for it.</summary>
    private Screen? FindPlainPanel() =>
        GetTopScreen() is { } top && top.CanClose() && top.Object.GetBelow<BackKeyBinding>() == null ? top : null;

    /// <summary>Such a panel may leave the close button of the page below it free, but closes before that page.</summary>
    private bool IsBelowPlainPanel(Button button) => button.Rect.Canvas!.SortingOrder < FindPlainPanel()?.GetCanvas().SortingOrder;

    private static void CloseFromTop(IEnumerable<Screen> screens)
    {
        foreach (Screen screen in screens.Reverse().ToArray())
            screen.CloseNow();
    }

    /// <summary>Tooltips lie above all pages, and explain what was on top until now.</summary>
    private void ArrangeStack()
    {
        TooltipScreen.Get()?.CloseAllTooltips();
        int lowest = ScreenDepths.GetUpdatedDepth(ScreenDepth.Stack);
        for (int i = 0; i < m_Stack.Count; i++)
            m_Stack[i].GetCanvas().SortingOrder = lowest + (i * STACK_SORT_DEPTH);
    }
}
