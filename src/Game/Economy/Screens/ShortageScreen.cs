using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay Diamonds for what is missing of a price.</summary>
public abstract class ShortageScreen : Screen
{
    [Authored] public Text? InstantCostText { get; private set; }

    /// <summary>The price in Diamonds that the player has seen.</summary>
    protected int HardCurrencyCost { get; private set; }

    /// <summary>Asks again if the price has risen, because a raid may have taken resources since it was shown.</summary>
    public void ButtonInstant()
    {
        int shown = HardCurrencyCost;
        ShowShortage();
        if (HardCurrencyCost <= shown)
            Buy();
    }

    /// <summary>Shows what is missing now.</summary>
    protected void ShowShortage()
    {
        HardCurrencyCost = ShowMissing();
        Prices.WriteOnButton(InstantCostText, HardCurrencyCost);
    }

    protected override void OnOpen() => AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BTN_REFUSED);

    /// <returns>The price of the missing amounts in Diamonds.</returns>
    protected abstract int ShowMissing();

    /// <summary>Pays and closes, or says that there aren't enough Diamonds.</summary>
    protected abstract void Buy();
}
