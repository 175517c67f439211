namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_UPDATE_CURRENT_FACTION"/>.</summary>
public class SwitchCurrentFactionRequest
{
    public required int faction;
}
