/*
 * Refreshes all amounts and icons each time the menu is enabled, while the click handlers are
 * attached just once, on creation. The numeric value of a CurrencyType serves as the index
 * throughout, so a reordered enum or array would pair amounts with the wrong readouts.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows what the player holds of each currency, with a tooltip for each, and optionally their speed-ups.</summary>
public sealed class InventoryMenu : Behaviour
{
    [Authored] private SpeedUpItemButton[] m_SpeedUpCounts = [];

    /// <summary>By <see cref="CurrencyType"/>; each lies on a button.</summary>
    [Authored] private Text?[] m_CurrencyReadouts = [];
    /// <summary>
    /// Parallel to the readouts and at least as long, since Initialize indexes it by their length;
    /// empty slots are skipped.
    /// </summary>
    [Authored] private Image?[] m_CurrencyIcons = [];
    [Authored] private SceneObject m_Intel = null!;
    [Authored] private SceneObject m_Ally = null!;

    public void Initialize()
    {
        Array.ForEach(m_SpeedUpCounts, static button => button.Initialize());
        m_Ally.Active = PlayerWallet.Get()!.GetAllianceInfo() != null;
        m_Intel.Active = BraskUtil.PlayerHasIntel();
        for (int i = 0; i < m_CurrencyReadouts.Length; i++)
        {
            LocUtil.AssignText(m_CurrencyReadouts[i], Core.Util.FormatNumber(CurrencyManager.Instance.GetAmountOf((CurrencyType)i)));
            m_CurrencyIcons[i]?.Sprite = SpriteLoader.GetCurrencyImage((CurrencyType)i);
        }
    }

    public void ClickBar(CurrencyType type)
    {
        string word = BraskUtil.ConvertCurrencyEnum(type);
        Tips.Show(
            $"INVENTORY_CURRENCY_{(int)type}{Id}",
            m_CurrencyReadouts[(int)type]!.Rect,
            LocUtil.Localize($"Text_TIP_{word}_Title"),
            LocUtil.Localize($"Text_TIP_{word}_Desc"));
    }

    protected override void WhenCreated()
    {
        // Done here and not in Initialize, which runs on every enabling and would add the handlers
        // again. Each handler captures its own slot; slots without a readout get none.
        foreach ((int slot, Text? readout) in m_CurrencyReadouts.Index())
            readout?.Transform.Parent!.Get<Button>()!.Clicked.Add(() => ClickBar((CurrencyType)slot));
    }

    protected override void WhenEnabled() => Initialize();
}
