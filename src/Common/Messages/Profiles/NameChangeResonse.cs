namespace Ironvale.Messages;

public class NameChangeResonse : BaseServerResponse
{
    public bool name_accepted;

    /// <summary>Why it was refused.</summary>
    public bool name_taken;
}
