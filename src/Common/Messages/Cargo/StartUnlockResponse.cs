namespace Ironvale.Messages;

public class StartUnlockResponse : BaseServerResponse
{
    /// <summary>A single crate, despite the name.</summary>
    public CargoServerUpdate? cargos;
}
