namespace Ironvale.Messages;

public class SurvivalEventUserStateResponse<T> : BaseServerResponse
{
    /// <summary>By event instance, then by survival component.</summary>
    public Dictionary<string, Dictionary<string, T>>? survivalState;
}
