namespace Ironvale.Messages;

public class CargoServerUpdate
{
    /// <summary>The state of a crate whose unlocking was started by this request.</summary>
    public const int STARTED = 2;

    /// <summary>For a free crate, when it is ready; for others, when unlocking began.</summary>
    public long startTime;
    public int slot;
    public string type = "";
    public int opened_state;
    public int stars;
    public int pvpTier;
}
