namespace Ironvale.Game;

/// <summary>Which mode the game is in. <c>GameFlowManager</c> changes it.</summary>
public static class Modes
{
    static Modes() => Host.OnReset(static () => Current = Pending = Queued = GameMode.None);

    /// <summary>Already the new mode while its scenes load.</summary>
    public static GameMode Current { get; internal set; }

    /// <summary>The mode being loaded, or None.</summary>
    public static GameMode Pending { get; internal set; }

    /// <summary>The mode that follows the one being loaded, or None.</summary>
    public static GameMode Queued { get; internal set; }

    public static bool IsChanging => Pending != GameMode.None || Queued != GameMode.None;

    /// <summary>True from the first base, map or battle after a login.</summary>
    public static bool InGame => IsInGame(Current);

    public static bool InBattle => Current is GameMode.Battle or GameMode.BattleLite;

    public static bool InReplay => Current == GameMode.Replay;

    public static bool InBattleOrReplay => InBattle || InReplay;

    /// <summary>Requests a mode. Set by the game, like <see cref="Force"/>.</summary>
    public static Action<GameMode> Request { get; set; } = null!;

    /// <summary>Requests a mode and aborts the transition that is going on.</summary>
    public static Action<GameMode> Force { get; set; } = null!;

    public static bool IsInGame(GameMode mode) =>
        mode is GameMode.Battle or GameMode.Base or GameMode.WorldMap or GameMode.Replay or GameMode.BattleLite;
}
