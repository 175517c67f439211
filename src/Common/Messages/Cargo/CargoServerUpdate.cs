namespace Ironvale.Messages;

public class CargoServerUpdate
{
    /// <summary>For a free crate, when it is ready; for others, when unlocking began.</summary>
    public long startTime;
    public int slot;
    public string type = "";
    public int opened_state;
    public int stars;
    public int pvpTier;
}
