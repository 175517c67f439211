/*
 * Carries opened cargo, or null, for itself and the purchase responses built on it.
 */
namespace Ironvale.Messages;

public class CargoResponse : BaseServerResponse
{
    public CargoOpenedResult? cargo_item;
}
