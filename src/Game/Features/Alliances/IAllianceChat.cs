namespace Ironvale.Game;

/// <summary>The chat of the player's alliance.</summary>
public interface IAllianceChat
{
    void GetNextMessagesAsync();
}
