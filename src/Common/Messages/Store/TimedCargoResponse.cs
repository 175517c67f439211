namespace Ironvale.Messages;

public class TimedCargoResponse : CargoResponse
{
    /// <summary>All crate slots; null for an empty one.</summary>
    public CargoServerUpdate?[]? cargos;
}
