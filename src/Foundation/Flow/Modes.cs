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

    public static bool InBattle => Current is GameMode.Battle or GameMode.BattleLite;

    public static bool InBattleOrReplay => InBattle || Current == GameMode.Replay;

    /// <summary>Requests a mode. Set by the game, like <see cref="Force"/>.</summary>
    public static Action<GameMode> Request { get; set; } = null!;

    /// <summary>Requests a mode and aborts the transition that is going on.</summary>
    public static Action<GameMode> Force { get; set; } = null!;
}
