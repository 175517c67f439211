using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Explains a currency: what it is for, how much of it is made, how much there is room for, or how to get it.</summary>
public sealed class ResourceTooltip : LoadingClientBehaviour, ITooltip
{
    private const float TOOLTIP_DURATION = 5;

    private static readonly (string Message, string Procurement)[] s_Keys =
    [
        ("Text_TIP_HardCurrency_Desc", "Text_ResourceTooltip_ProcurementHard"),
        ("Text_TIP_Intel_Desc", "Text_ResourceTooltip_ProcurementIntel"),
        ("Text_TIP_Oil_Desc", "Text_ResourceTooltip_ProcurementOil"),
        ("Text_TIP_Minerals_Desc", "Text_ResourceTooltip_ProcurementMinerals"),
        ("Text_TIP_Credits_Desc", "Text_ResourceTooltip_ProcurementCredits"),
        ("Text_ResourceTooltip_MessageAlliance", "Text_ResourceTooltip_ProcurementAlliance"),
        ("Text_TIP_PersistentEventCurrency_Desc", "Text_ResourceTooltip_ProcurementPersistentEventCurrency"),
    ];

    private float m_Timer;
    private bool m_Close;

    [Authored] public Image? Icon { get; private set; }
    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? ProductionText { get; private set; }
    [Authored] public SceneObject? ProductionLine { get; private set; }
    [Authored] public Text? StorageText { get; private set; }
    [Authored] public SceneObject? StorageLine { get; private set; }
    [Authored] public Text? ProcurementText { get; private set; }

    private RectTransform Rect => (RectTransform)Transform;

    public bool IsOpen() => Object.Active;

    public void OpenTooltip(CurrencyType type)
    {
        TooltipScreen.Get()?.CloseAllTooltips();
        TooltipScreen.RegisterTooltip(this);
        Describe(type);
        ShowFigures(type);
        Icon!.Sprite = SpriteLoader.GetCurrencyImage(type);
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        Object.Active = true;
        LayoutPass.RebuildNow(Rect);
        PlaceAtPointer();
        m_Timer = 0;
        m_Close = false;
        UIZoopAnimation.StartZoop(Object, true);
    }

    public void CloseTooltip() => UIZoopAnimation.StartZoop(Object, false);

    /// <summary>The next tap anywhere closes it.</summary>
    protected override void EachFrame()
    {
        m_Timer += Time.Step;
        if (Pointer.Down)
            m_Close = true;
        if ((m_Close && Pointer.Up) || m_Timer > TOOLTIP_DURATION)
            CloseTooltip();
    }

    protected override void WhenDestroyed() => TooltipScreen.UnregisterTooltip(this);

    private void Describe(CurrencyType type)
    {
        if (type is >= CurrencyType.EventCurrency01 and <= CurrencyType.EventCurrency05)
        {
            EventCurrency? currency = Features.Events?.GetActiveEventCurrency(type);
            Write(currency?.CurrencyName ?? "", currency?.CurrencyDescription ?? "", currency?.ProcurementDescription ?? "");
            return;
        }

        if (type < CurrencyType.HardCurrency || (int)type >= s_Keys.Length)
            return;
        (string message, string procurement) = s_Keys[(int)type];
        string name = type == CurrencyType.Gold ? "Intel" : type.ToString();
        if (type == CurrencyType.Alliance)
        {
            name = PlayerWallet.Get()?.GetAllianceFaction() == Faction.Brask ? "Ardel" : "Tazon";
            message = $"Text_TIP_{name}_Desc";
        }

        Write("Text_ENUM_" + name, message, procurement);
    }

    private void Write(string title, string message, string procurement)
    {
        LocUtil.AssignText(TitleText, LocUtil.LocalizeUpper(title));
        LocUtil.LocalizeAndAssignText(MessageText, message);
        LocUtil.LocalizeAndAssignText(ProcurementText, procurement);
    }

    /// <summary>What buildings make has a rate and a room; for everything else it is said how to get it.</summary>
    private void ShowFigures(CurrencyType type)
    {
        bool isMade = type is CurrencyType.Gold or CurrencyType.Oil or CurrencyType.Metal;
        float? credits = type == CurrencyType.Unit ? GetCreditRate() : null;
        ProcurementText!.Object.Active = !isMade;
        StorageLine!.Active = isMade;
        ProductionLine!.Active = isMade || credits != null;
        if (credits is { } rate)
            WriteRate(rate.ToString("0.#", CultureInfo.InvariantCulture));
        if (!isMade)
            return;
        WriteRate(Core.Util.FormatNumber(PlayerBase.GetProductionRateForType(type)));
        LocUtil.AssignText(StorageText, Core.Util.FormatNumber(PlayerBase.GetStorageCapacityForType(type)));
    }

    private void WriteRate(string amount) => LocUtil.AssignText(ProductionText, LocUtil.LocalizeEnum(AttributeType.ProductionRate, amount));

    /// <summary>Credits an hour, where they come in.</summary>
    private static float? GetCreditRate()
    {
        if (GameFlowManager.GetMode() == GameMode.Base)
            return Features.CreditBoat?.GetCreditGenerationRate();
        return GameFlowManager.GetMode() == GameMode.WorldMap && Features.WorldMap is { } map
            ? DBManager.Tables.MapCredits.GetForAreas(map.GetBaseCount())?.m_TotalCreditsPerHr
            : null;
    }

    /// <summary>Never over the window's edge.</summary>
    private void PlaceAtPointer()
    {
        if (Rect.Parent is not RectTransform parent || parent.ToLocal(Pointer.Position) is not { } local)
            return;
        Vector2 size = Rect.Size, least = size * Rect.Pivot;
        Rect.AnchorMin = Rect.AnchorMax = Vector2.Zero;
        Rect.AnchoredPosition = Vector2.Max(least, Vector2.Min(local - parent.Rect.Position, parent.Size - size + least));
    }
}
