namespace Ironvale.Game;

/// <summary>What the game knows of the player's own base.</summary>
public static class PlayerData
{
    private static PlayerBaseData? s_PlayerBaseData;

    static PlayerData() => Host.OnReset(static () => s_PlayerBaseData = null);

    /// <summary>The session's single base model.</summary>
    public static PlayerBaseData GetPlayerBaseData() => s_PlayerBaseData ??= new PlayerBaseData();
}
