namespace Ironvale.Game;

/// <summary>The player's state as the server sends it, in records shared by several responses.</summary>
public static class PlayerData
{
    private static PlayerBaseData? s_PlayerBaseData;

    static PlayerData() => Host.OnReset(static () => s_PlayerBaseData = null);

    /// <summary>The session's single base model.</summary>
    public static PlayerBaseData GetPlayerBaseData() => s_PlayerBaseData ??= new PlayerBaseData();
}
