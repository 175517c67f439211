using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A tooltip with the contents of a crate in short form.</summary>
public sealed class CargoInfoTooltip : BaseTooltip
{
    [Authored] public CargoContentsView? Contents { get; private set; }
    [Authored] public SceneObject? PremiumContainer { get; private set; }
    [Authored] public Text? PremiumText { get; private set; }

    public override void OpenTooltip(TooltipData? data)
    {
        base.OpenTooltip(data);
        if (data is not CargoTipData crate)
            return;
        Contents!.Show(crate.contents, crate.tier);
        MinMax diamonds = crate.contents.CalculateCurrencyMinMax(CurrencyType.HardCurrency, PlayerWallet.Get()!.GetPlayerFaction(), crate.tier);
        PremiumContainer!.Active = diamonds.Min > 0;
        LocUtil.AssignText(PremiumText, diamonds.ToString());
    }

    /// <summary>Its height follows the rows that are shown.</summary>
    protected override void AfterFrame() => PlaceAtPoint();
}
