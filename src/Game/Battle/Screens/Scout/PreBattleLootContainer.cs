/*
 * Writes the opponent's amount of one authored currency, and hides its container when that is
 * zero. PreBattleLootInfo calls Initialize again and again, so the colour is chosen anew each time
 * between the text's own and that for unpaid loot.
 */
namespace Ironvale.Game.UI;

/// <summary>Shows how much of one currency a battle offers.</summary>
public sealed class PreBattleLootContainer : Behaviour
{
    private Color m_DefaultTextColor = Color.White;

    [Authored] private CurrencyType m_CurrencyType = CurrencyType.None;
    [Authored] private SceneObject m_CurrencyContainer = null!;
    [Authored] private Text m_CurrencyText = null!;

    /// <param name="currencies">The opponent's amounts, indexed by <see cref="FactionCurrency"/>.</param>
    public void Initialize(long[] currencies)
    {
        if (m_CurrencyType == CurrencyType.None)
        {
            Log.Warning($"Currency container has CurrencyType of None! ({Name})");
            return;
        }

        // An index outside the array gives 0, which hides the container instead of throwing.
        long amount = currencies.ElementAtOrDefault((int)BraskUtil.ConvertCurrency(m_CurrencyType, opposite: true));
        m_CurrencyContainer.Active = amount != 0;
        m_CurrencyText.Value = Util.ResourceQuantity(amount);
        m_CurrencyText.Color = PreBattleLootInfo.IsPaid(m_CurrencyType) ? m_DefaultTextColor : PreBattleLootInfo.UnpaidColor;
    }

    /// <summary>
    /// Initialize overwrites this colour, so it has to be read before.
    /// </summary>
    protected override void WhenCreated() => m_DefaultTextColor = m_CurrencyText.Color;
}
