using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The player's resource counters. Each screen that opens below them chooses which are shown, and where.</summary>
public sealed partial class ResourceCanvas : Screen
{
    private static readonly Dictionary<CurrencyType, ResourceBar> s_ResourceBars = [];

    private Action? m_OpenStoreButtonCallback;

    static ResourceCanvas() => Host.OnReset(s_ResourceBars.Clear);

    [Authored] public ResourceBar? HardCurrencyBar { get; private set; }
    [Authored] public ResourceBar? SoftCurrencyBar { get; private set; }
    [Authored] public ResourceBar? OilCurrencyBar { get; private set; }
    [Authored] public ResourceBar? MetalCurrencyBar { get; private set; }
    [Authored] public ResourceBar? IntelCurrencyBar { get; private set; }
    [Authored] public ResourceBar? AllianceCurrencyBar { get; private set; }
    [Authored] public ResourceBar? PersistentEventCurrencyBar { get; private set; }
    [Authored] public ResourceBar? EventCurrency01Bar { get; private set; }
    [Authored] public ResourceBar? EventCurrency02Bar { get; private set; }
    [Authored] public ResourceBar? EventCurrency03Bar { get; private set; }
    [Authored] public Group? Rows { get; private set; }
    [Authored] public Transform? RowOne { get; private set; }
    [Authored] public Transform? RowTwo { get; private set; }
    [Authored] public Transform? RowThree { get; private set; }

    /// <summary>Reserves space for the controls at the edge of full-screen pages.</summary>
    [Authored] public SceneObject? Spacer { get; private set; }

    [Authored] public SceneObject? StoreButton { get; private set; }
    [Authored] public SceneObject? EventStoreButton { get; private set; }
    [Authored] public ResourceTooltip? Tooltip { get; private set; }

    public Layout CurrentLayout { get; private set; }

    public static ResourceCanvas? Get() => ScreenManager.Get().GetScreen<ResourceCanvas>(ScreenType.ResourceBars);

    /// <summary>Returns null while the currency is not shown.</summary>
    public ResourceBar? GetVisibleBar(CurrencyType type) =>
        s_ResourceBars.GetValueOrDefault(type) is { Object.ActiveInTree: true } bar ? bar : null;

    public void DoTheTimeWarp() => Spacer?.Active = true;

    public void UndoTheTimeWarp() => Spacer?.Active = false;

    public bool IsTimeWarped() => Spacer is { Active: true };

    public void ShowAllianceCurrency()
    {
        AllianceCurrencyBar!.Object.Active = true;
        AllianceCurrencyBar.Picture!.Sprite = SpriteLoader.GetCurrencyImage(CurrencyType.Alliance);
    }

    public void HideAllianceCurrency() => AllianceCurrencyBar!.Object.Active = false;

    public void ToggleHardCurrency(bool shown) => HardCurrencyBar!.Object.Active = shown;

    /// <summary>Ignores the pointer while a reward flies in, but isn't dimmed, because the player is watching the numbers.</summary>
    public void SetInteractable(bool interactable) => Rows!.BlocksTouches = interactable;

    /// <summary>The callback runs when a store opened from here closes.</summary>
    public void RegisterOpenStoreButtonCallback(Action? callback) => m_OpenStoreButtonCallback = callback;

    /// <summary>Bound to the button beside the Diamonds.</summary>
    public void ButtonOpenStore() => StoreScreen.ShowResources("Resource_Canvas", CurrencyType.HardCurrency, m_OpenStoreButtonCallback);

    /// <summary>Bound to the button beside the Pennants.</summary>
    public void ButtonOpenEventStore()
    {
        if (!ScreenManager.Get().IsScreenOpen(ScreenType.Store))
            StoreScreen.ShowEventStore("Resource_Canvas");
    }

    protected override void OnPostLoadStart()
    {
        UseLayout(Layout.Main);
        ShowButton(HardCurrencyBar!, StoreButton!, StoreOffers.IsSold(CurrencyType.HardCurrency));
    }

    /// <summary>The event store is offered on the pages of the event and the locker, except while they pay rewards.</summary>
    protected override void PostLoadUpdate() => ShowButton(
        PersistentEventCurrencyBar!,
        EventStoreButton!,
        ScreenManager.Get().GetTopScreen() is { } page && page.CanClose()
        && page.Type is ScreenType.EventHub or ScreenType.EventProgression or ScreenType.EventLeaderboard or ScreenType.BuyoutGacha);

    protected override void OnAwake()
    {
        s_ResourceBars.Clear();
        foreach (ResourceBar bar in Object.GetAllBelow<ResourceBar>(inactive: true))
        {
            if (s_ResourceBars.TryAdd(bar.Type, bar))
                bar.Button?.Clicked.Add(() => Tooltip?.OpenTooltip(bar.Type));
        }

        Tooltip!.Object.Active = false;
    }

    /// <summary>Shows or hides the button at the end of a bar, whose number makes room for it.</summary>
    private static void ShowButton(ResourceBar bar, SceneObject button, bool shown)
    {
        if (button.Active == shown)
            return;
        button.Active = shown;
        RectTransform number = bar.Number!.Rect;
        float room = ((RectTransform)button.Transform).Size.X * (shown ? 1 : -1);
        number.SizeDelta -= new Vector2(room, 0);
        number.AnchoredPosition -= new Vector2(room / 2, 0);
    }
}
