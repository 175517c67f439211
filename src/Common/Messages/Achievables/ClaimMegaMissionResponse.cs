/*
 * Carries cargos beside the cargo_item inherited from ClaimResponse.
 */
namespace Ironvale.Messages;

public class ClaimMegaMissionResponse : ClaimResponse
{
    public CargoOpenedResult? cargos;
}
