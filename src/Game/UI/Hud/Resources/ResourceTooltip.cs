using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Explains a currency: its purpose, and its production rate and capacity or how to get it.</summary>
public sealed class ResourceTooltip : LoadingClientBehaviour, ITooltip
{
    private const float TOOLTIP_DURATION = 5;

    /// <summary>Keeps the bar that was clicked visible above the tooltip.</summary>
    private const float GAP = 30;

    private readonly Dismissal m_Dismissal = new(TOOLTIP_DURATION);
    private bool m_IsShown;
    private CurrencyType m_Type;

    [Authored] public Image? Icon { get; private set; }
    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? ProductionText { get; private set; }
    [Authored] public SceneObject? ProductionLine { get; private set; }
    [Authored] public Text? StorageText { get; private set; }
    [Authored] public SceneObject? StorageLine { get; private set; }
    [Authored] public Text? ProcurementText { get; private set; }
    [Authored] public RectTransform? PointMark { get; private set; }

    /// <summary>The tooltip receives the back key before what lies behind it.</summary>
    public override int Order => -1;

    private RectTransform Rect => (RectTransform)Transform;

    public bool IsOpen() => Object.Active;

    /// <summary>A second click on the same counter closes it.</summary>
    public void OpenTooltip(CurrencyType type)
    {
        bool isRepeated = m_IsShown && m_Type == type;
        TooltipScreen.Get()?.CloseAllTooltips();
        if (isRepeated)
            return;
        m_Type = type;
        TooltipScreen.RegisterTooltip(this);
        Describe(type);
        ShowFigures(type);
        Icon!.Sprite = SpriteLoader.GetCurrencyImage(type);
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        Object.Active = true;
        LayoutPass.RebuildNow(Rect);
        PlaceAtPointer();
        m_Dismissal.Restart();
        m_IsShown = true;
        UIZoopAnimation.StartZoop(Object, true);
    }

    public void CloseTooltip()
    {
        m_IsShown = false;
        UIZoopAnimation.StartZoop(Object, false);
    }

    /// <summary>The next tap anywhere closes it, and so does Escape.</summary>
    protected override void EachFrame()
    {
        if (m_IsShown && (m_Dismissal.IsDue() || Keys.ConsumeBack()))
            CloseTooltip();
    }

    protected override void WhenDestroyed() => TooltipScreen.UnregisterTooltip(this);

    private void Describe(CurrencyType type)
    {
        if (type < CurrencyType.HardCurrency || type > CurrencyType.EventCurrency05)
            return;
        (string title, string description) = CurrencyTexts.GetLocalTitleAndDescription(type);
        LocUtil.AssignText(TitleText, title);
        LocUtil.AssignText(MessageText, description);
        LocUtil.AssignText(ProcurementText, CurrencyOrigin.Describe(type));
    }

    /// <summary>Produced currencies show their rate and capacity; all others show how to get them.</summary>
    private void ShowFigures(CurrencyType type)
    {
        bool isMade = type is CurrencyType.Gold or CurrencyType.Oil or CurrencyType.Metal;
        float? credits = type == CurrencyType.Unit ? GetCreditRate() : null;
        ProcurementText!.Object.Active = !isMade;
        StorageLine!.Active = isMade;
        ProductionLine!.Active = isMade || credits != null;
        if (credits is { } rate)
            WriteRate(rate.ToString("0.#", NumberFormat.Spaced));
        if (!isMade)
            return;
        WriteRate(Core.Util.FormatNumber(PlayerBase.GetProductionRateForType(type)));
        LocUtil.AssignText(StorageText, Core.Util.FormatNumber(PlayerBase.GetStorageCapacityForType(type)));
    }

    private void WriteRate(string amount) => LocUtil.AssignText(ProductionText, LocUtil.LocalizeEnum(AttributeType.ProductionRate, amount));

    /// <summary>Credits per hour, if there is such income.</summary>
    private static float? GetCreditRate()
    {
        if (Modes.Current == GameMode.Base)
            return CreditCollectionManger.Get()?.GetCreditGenerationRate();
        return Modes.Current == GameMode.WorldMap && WorldMapManager.Get() is { } map
            ? MapCreditDB.Instance.GetForAreas(map.GetBaseCount())?.m_TotalCreditsPerHr
            : null;
    }

    /// <summary>Hangs below the pointer or the focused bar, inside the window.</summary>
    private void PlaceAtPointer()
    {
        if (Rect.Parent is not RectTransform parent || parent.ToLocal(Focus.Point) is not { } local)
            return;
        Rect.AnchorMin = Rect.AnchorMax = Vector2.Zero;
        Vector2 point = local - parent.Rect.Position;
        Rect.AnchoredPosition = Panels.KeepInside(point with { Y = point.Y - GAP }, Rect.Size, Rect.Pivot, parent.Size);
        Panels.PlaceMark(PointMark, Rect, point.X, isOnTop: true);
    }
}
