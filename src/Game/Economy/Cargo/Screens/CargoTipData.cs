namespace Ironvale.Game;

/// <summary>The crate that a <see cref="CargoInfoTooltip"/> describes, and the tier it is rolled for.</summary>
public sealed class CargoTipData(string id, CargoShipmentContents contents, int tier) : UI.TooltipData(id)
{
    public CargoShipmentContents contents { get; } = contents;

    public int tier { get; } = tier;
}
