/*
 * Fills one requirement cell in two stages. Initialize looks up the item or currency, keeps its
 * texts for the tooltip and writes icon and amounts through UpdateContents and Show. WhenStarted
 * then calls DisplayByFlags, which decides from the stored flags what is visible and grey, so
 * Initialize has to come before it. If the lookup fails, m_IsInitialized stays false: the cell
 * shows a placeholder and OnClick does nothing.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One requirement: an item or a currency, with the amounts held and required.</summary>
public sealed class CommonItemContents : Behaviour
{
    private static readonly Color s_Grey = new(.5f, .5f, .5f);

    [Authored] private CommonItemContentsType m_ContentsFlags = CommonItemContentsType.Image;
    /// <summary>
    /// Set by Show alone, so it means that a key was found and its contents were written.
    /// </summary>
    private bool m_IsInitialized;
    private bool m_ShouldDisable;
    private bool m_ShouldBeGray;
    private string m_Title = "";
    private string m_Description = "";

    /// <summary>This and the image default to the cell's own.</summary>
    [Authored] public Button? Button { get; private set; }
    [Authored] public Image? ItemImage { get; private set; }
    [Authored] public Image? CheckImage { get; private set; }
    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? CurAmountText { get; private set; }
    [Authored] public Text? RequiredAmountText { get; private set; }

    /// <summary>Added to the tooltip's position.</summary>
    [Authored] public Vector2 PositionOffset { get; private set; }

    /// <param name="itemType"><see cref="ItemType.Max"/> means a currency.</param>
    /// <param name="key">An item's id or a currency's name.</param>
    /// <param name="shouldDisable">True if the requirement has been met.</param>
    public void Initialize(ItemType itemType, string key, CommonItemContentsType flags, long required, bool shouldDisable, bool shouldBeGray)
    {
        // Leaves before the arguments are stored, so the authored flags stay in force.
        if (Str.IsEmpty(key))
        {
            Log.Error("[CommonItemContents] Initialize is failed.");
            return;
        }

        // Stored before the lookup because UpdateContents reads them through Has and
        // m_ShouldBeGray, and DisplayByFlags needs them even when the key is unknown.
        m_ContentsFlags = flags;
        m_ShouldDisable = shouldDisable;
        m_ShouldBeGray = shouldBeGray;
        if (itemType != ItemType.Max)
        {
            if (ItemDB.TryGet(key, out ItemData? item))
                UpdateContents(item, required);
            else
                Log.Error($"[CommonItemContents] Initialize is failed because ItemData Key({key}) is invaild");
        }
        else if (Enum.TryParse(key, out CurrencyType currency))
        {
            UpdateContents(currency, required);
        }
        else
        {
            Log.Error($"[CommonItemContents] Initialize is failed because Currency Key{key} is invaild");
        }
    }

    protected override void WhenCreated()
    {
        // Show repeats the fallback for the image, so Initialize can write the icon even if it
        // runs before this method.
        Button ??= Get<Button>();
        ItemImage ??= Get<Image>();
        Button?.Clicked.Add(OnClick);
    }

    protected override void WhenStarted() => DisplayByFlags();

    private void UpdateContents(ItemData item, long required)
    {
        m_Title = item.GetLocalTextName();
        m_Description = item.GetLocalTextDescription();
        long held = PlayerWallet.Get()!.GetItems().Quanitity(item);
        Show(SpriteLoader.GetNamedImage(item.GetImageKey()), held, required);
        // Replaces the localized comparison that Show has just written, so it must follow that
        // call. A grey cell with 3 held of 10 reads "3/10".
        if (m_ShouldBeGray && Has(CommonItemContentsType.CurrentAndRequired))
            LocUtil.AssignText(RequiredAmountText, $"{held}/{required}");
    }

    private void UpdateContents(CurrencyType currency, long required)
    {
        (m_Title, m_Description) = CurrencyTexts.GetLocalTitleAndDescription(currency);
        Show(SpriteLoader.GetCurrencyImage(currency), CurrencyManager.Instance.GetAmountOf(currency), required);
    }

    private void Show(Sprite? icon, long held, long required)
    {
        (ItemImage ??= Get<Image>())?.Sprite = icon;
        LocUtil.AssignText(TitleText, m_Title);
        LocUtil.AssignText(CurAmountText, $"{held}");
        // Holding exactly the required amount counts as enough: 10 of 10 takes the second text, 9
        // of 10 the first.
        string comparison = held < required ? "Tex_CommonItem_NotEnoughCount" : "Tex_CommonItem_EnoughCount";
        bool isCompared = Has(CommonItemContentsType.CurrentAndRequired);
        // Without the comparison flag the text is the required amount alone, such as "10".
        LocUtil.AssignText(RequiredAmountText, isCompared ? LocUtil.Localize(comparison, held, required) : $"{required}");
        m_IsInitialized = true;
    }

    private void DisplayByFlags()
    {
        if (!m_IsInitialized)
            ItemImage?.Sprite = SpriteLoader.GetNoImage();
        // A met requirement loses its title and both single amounts and gains the check mark. With
        // Image and Required set, as UnitRankupPanel passes them for a reached rank, just the icon
        // and the check mark remain. CurrentAndRequired is not affected by m_ShouldDisable.
        Display(ItemImage, Has(CommonItemContentsType.Image));
        Display(TitleText, !m_ShouldDisable && Has(CommonItemContentsType.Title));
        Display(CurAmountText, !m_ShouldDisable && Has(CommonItemContentsType.Count));
        Display(RequiredAmountText, Has(CommonItemContentsType.CurrentAndRequired) || (!m_ShouldDisable && Has(CommonItemContentsType.Required)));
        CheckImage?.Object.Active = m_ShouldDisable;
    }

    private void Display(Graphic? part, bool isShown)
    {
        // Switches off the graphic and not its object, so an image on the cell itself can be
        // hidden without disabling the whole cell.
        part?.Enabled = isShown;
        if (m_ShouldBeGray)
            part?.Color = s_Grey;
        if (!m_IsInitialized && part is Text text)
            text.Value = "No data";
    }

    private bool Has(CommonItemContentsType flag) => m_ContentsFlags.HasFlag(flag);

    private void OnClick()
    {
        if (!m_IsInitialized || Transform is not RectTransform cell)
            return;
        // The object's id keeps the tooltip keys of neighbouring cells apart.
        SimpleTooltipData data = Tips.DataOf($"TOOLTIP_BUTTON_{Object.Id}", cell, m_Title, m_Description);
        data.position += new Vector3(PositionOffset, 0);
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        TooltipScreen.Get()?.MedTip?.OpenTooltip(data);
    }
}
