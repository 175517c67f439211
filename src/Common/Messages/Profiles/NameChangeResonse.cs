namespace Ironvale.Messages;

public class NameChangeResonse : BaseServerResponse
{
    public bool name_accepted;
}
