using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A tooltip with the contents of a crate in short form.</summary>
public sealed class CargoInfoTooltip : BaseTooltip
{
    [Authored] public CargoContentsView? Contents { get; private set; }

    public override void OpenTooltip(TooltipData? data)
    {
        base.OpenTooltip(data);
        if (data is CargoTipData crate)
            Contents!.Show(crate.contents, crate.tier);
    }

    /// <summary>Its height follows the rows that are shown.</summary>
    protected override void AfterFrame() => PlaceAtPoint();
}
