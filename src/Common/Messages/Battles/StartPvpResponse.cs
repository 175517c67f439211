namespace Ironvale.Messages;

public class StartPvpResponse : BaseServerResponse
{
    /// <summary>0 if the battle will have no effect.</summary>
    public int pvpID;
}
