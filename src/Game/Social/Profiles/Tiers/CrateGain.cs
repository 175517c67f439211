using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>How much of one thing a tier's crates hold, and in green what they hold more than those of the tier before.</summary>
public sealed class CrateGain : Behaviour
{
    /// <summary>None stands for cards.</summary>
    [Authored] public CurrencyType Content { get; private set; }
    [Authored] public Text? Amount { get; private set; }
    [Authored] public Text? Gain { get; private set; }

    /// <summary>Hidden where the tier adds nothing.</summary>
    public void Show(CargoShipmentContents crate, int tier)
    {
        MinMax amount = GetAmount(crate, tier);
        int gain = amount.Max - (tier > 1 ? GetAmount(crate, tier - 1).Max : 0);
        Object.Active = gain > 0;
        Gain!.Object.Active = tier > 1;
        LocUtil.AssignText(Amount, amount.ToString());
        LocUtil.AssignText(Gain, $"+{Core.Util.FormatNumber(gain)}");
    }

    private MinMax GetAmount(CargoShipmentContents crate, int tier)
    {
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        return Content == CurrencyType.None ? crate.CalculateCardMinMax(faction, tier) : crate.CalculateCurrencyMinMax(Content, faction, tier);
    }
}
