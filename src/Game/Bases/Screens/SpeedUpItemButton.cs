/*
 * Presents one kind of speed-up item inside SpeedUpPopUp. The popup calls Initialize with itself,
 * which fills in picture, time and count, and later UpdateQuantityText when an item has been used.
 * A click goes back to the popup if any are owned, and otherwise shows a tip.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows a speed-up item and how many the player owns. The button is optional.</summary>
public sealed class SpeedUpItemButton : Behaviour
{
    private SpeedUpPopUp? m_ParentScreen;
    /// <summary>
    /// The count as last displayed. A click relies on it, but the popup checks the real stock again
    /// before it removes an item.
    /// </summary>
    private int m_Quantity;

    /// <summary>The item's id.</summary>
    [Authored] public string SpeedUpItem { get; private set; } = "";
    [Authored] public Button? Button { get; private set; }
    [Authored] public Text? QuantityText { get; private set; }
    [Authored] public Text? TimeText { get; private set; }
    [Authored] public Image? Picture { get; private set; }

    private ItemData? Item => ItemDB.Get(SpeedUpItem);

    public void Initialize(SpeedUpPopUp parent)
    {
        m_ParentScreen = parent;
        Initialize();
    }

    public void Initialize()
    {
        // An unknown item id leaves the button as it was.
        if (Item is not { } item)
            return;
        Picture!.Sprite = SpriteLoader.GetNamedImage(item.GetImageKey());
        LocUtil.AssignText(TimeText, "-" + UI.Util.SecondsToDayHrMin(ItemCollection.SpeedUpSeconds(item.ID)));
        UpdateQuantityText();
    }

    public void UpdateQuantityText()
    {
        m_Quantity = PlayerWallet.Get()!.GetItems().Quanitity(Item);
        LocUtil.AssignText(QuantityText, UI.Util.ResourceQuantity(m_Quantity));
        // At zero the count turns red and the picture grey, but the button still takes clicks so
        // that it can explain itself.
        QuantityText!.Color = m_Quantity < 1 ? Prices.NotEnoughRed : Skin.Inks.Text;
        UI.Util.SetGreyscale(Picture!, m_Quantity == 0);
    }

    public void OnButtonClicked()
    {
        if (m_Quantity > 0)
            m_ParentScreen?.SpeedUpWithItem(SpeedUpItem);
        else if (Item is { } item)
            Tips.Show($"SPEED_UP_ITEM_{Object.Id}", (RectTransform)Transform, "", LocUtil.Localize("Text_SPEEDUP_NotEnough", LocUtil.Localize(item.TextName)));
    }

    protected override void WhenCreated() => Button?.Clicked.Add(OnButtonClicked);
}
