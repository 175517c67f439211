namespace Ironvale.Rules;

/// <summary>All kinds of crates by id.</summary>
public sealed class CargoShipmentContentsDB : DataBase<CargoShipmentContents, string>;
