namespace Ironvale.Messages;

public class SurvivalEventUserStateResponse : BaseServerResponse
{
    /// <summary>By event instance, then by survival component.</summary>
    public Dictionary<string, Dictionary<string, EventSurvivalState>>? survivalState;
}
